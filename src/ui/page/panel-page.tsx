/*
 * Lays a panel over the account's ground, with the way back and a title above whatever the page
 * holds. The screen pushes the panel to its foot, and at 85% of the height it leaves a strip of
 * the ground in sight, unless the theme says otherwise.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ThemeKeyPath } from '@/core/model/theme';
import { themed } from '@/core/theme';
import { colours, radius, space, type } from '@/ui/look';
import { StatusBarLook } from '@/ui/status-bar';
import { Text } from '@/ui/text';
import { AccountGround } from './account-ground';
import { BackButton } from './back-button';

type Props = {
  title: string;
  /** The page's own styles, laid over those of all panels. */
  themes?: Partial<Record<'panel' | 'title' | 'backPicture', ThemeKeyPath[]>>;
  onBack: () => void;
  children: ReactNode;
};

/** A page of the account that looks like a tall sheet over it. */
export function PanelPage({ title, themes = {}, onBack, children }: Props) {
  // Empty lists let the spreads below work for a page without styles of its own. The title's list
  // gets its default where it is used, as `title` is already the text here.
  const { panel = [], backPicture = [] } = themes;
  return (
    <View style={styles.screen}>
      <StatusBarLook of="account" />
      <AccountGround />
      <View
        style={themed(['content_modal,content_container_modal', 'product_modal,container', ...panel], styles.panel)}
      >
        <BackButton
          onPress={onBack}
          style={themed('product_modal,close_button,container', styles.back)}
          pictureStyle={themed(['product_modal,close_button,image,image', ...backPicture])}
        />
        <Text role="heading" style={themed(themes.title ?? [], styles.title)}>
          {title}
        </Text>
        {children}
      </View>
    </View>
  );
}

/**
 * The back button is out of the flow, so the title's equal side margins keep long words off it and
 * the text centred.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end' },
  panel: {
    height: '85%',
    borderTopLeftRadius: radius.sheet,
    borderTopRightRadius: radius.sheet,
    backgroundColor: colours.paper,
    boxShadow: '0 -4px 24px rgba(0,0,0,0.08)',
  },
  title: { ...type.title, marginTop: space.huge, marginBottom: space.large, marginHorizontal: 64, textAlign: 'center' },
  back: { position: 'absolute', zIndex: 1, top: space.huge - 1, left: space.wide },
});
