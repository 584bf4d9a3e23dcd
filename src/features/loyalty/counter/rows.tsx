/*
 * Builds the rows of the counter's sheets from one layout: a sign, a title with an optional
 * detail, and something after it. Row decides by its onPress whether it can be pressed, and Sign
 * whether the theme's picture or its own children are shown. SiteRow puts both together for the
 * site of the visit. A look, where given, is passed down to find the theme's styles.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { Id } from '@/core/model/id';
import { siteById } from '@/core/model/site';
import type { AppState } from '@/core/state/app-state';
import { themed, themeImage } from '@/core/theme';
import { Icon } from '@/ui/icon';
import { colours, radius, rowTexts, space, type, wrappingRow } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

/** The name under which the theme styles the rows of a sheet, where it does. */
type Look = { look?: string };

/**
 * The look 'redeem_modal' with the layer 'text' gives 'redeem_modal,item,text'. Without a look the
 * list is empty, which leaves themed no entry to look up.
 */
const item = (look: string | undefined, layer: string) => (look ? [`${look},item,${layer}`] : []);

type RowProps = Look & {
  sign: ReactNode;
  title: string;
  detail?: string;
  after?: ReactNode;
  onPress?: () => void;
};

export function Row({ look, sign, title, detail, after, onPress }: RowProps) {
  // A row without an action is a plain View, so that it doesn't behave as a button. The handler is
  // spread in below only where there is one.
  const Box = onPress ? Touchable : View;
  return (
    <Box {...(onPress && { onPress })} style={themed(item(look, 'container'), styles.row)}>
      <View style={styles.sign}>{sign}</View>
      <View style={styles.texts}>
        <Text style={themed(item(look, 'text'), type.strong)}>{title}</Text>
        {detail ? <Text style={type.detail}>{detail}</Text> : null}
      </View>
      {after}
    </Box>
  );
}

/** The theme's picture, or what it holds where there is none. */
export function Sign({ look, asset, children }: Look & { asset: string; children: ReactNode }) {
  const source = themeImage(asset);
  // The children come back bare: the theme's image style and the fixed size apply only to a
  // picture from the theme.
  if (!source) return children;
  return <Picture source={source} contentFit="contain" style={themed(item(look, 'image'), styles.picture)} />;
}

export const Change = () => <Text style={styles.change}>Change</Text>;

export function SiteRow({ look, siteId, onPress }: Look & { siteId: Id; onPress?: () => void }) {
  // The site may not be among those in the store; the title then says 'your store'.
  const name = useSelector(({ sites }: AppState) => siteById(sites, siteId)?.name);
  // The one onPress decides both whether the row can be pressed and whether it says Change.
  // CounterSheet leaves it out in a kiosk, where the site is thus only shown.
  return (
    <Row
      look={look}
      sign={
        <Sign look={look} asset="location_icon">
          <Icon name="map-marker-alt" size={24} color={colours.ink} />
        </Sign>
      }
      title={`Checked in to ${name ?? 'your store'}`}
      after={onPress && <Change />}
      onPress={onPress}
    />
  );
}

/** What a row takes of a sheet's height. */
export const rowRoom = 72;

/**
 * The least height and the bottom margin add up to rowRoom, and CounterSheet reserves its space by
 * that: two rows and its text take 2 × 72 + 132 = 276. A change to either must keep the sum, or
 * the sheet changes its height once the rows appear.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: rowRoom - space.small,
    ...wrappingRow,
    gap: space.medium,
    marginHorizontal: space.large,
    marginBottom: space.small,
    paddingLeft: space.medium,
    paddingRight: space.large,
    paddingVertical: space.small,
    borderRadius: radius.medium,
    backgroundColor: colours.tint,
  },
  sign: { width: 44, alignItems: 'center' },
  picture: { width: 32, height: 28 },
  texts: rowTexts,
  change: type.label,
});
