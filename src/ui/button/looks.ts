import { StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { fonts } from '@/ui/fonts';

const filled: ViewStyle = {
  height: 50,
  borderRadius: 35,
  alignItems: 'center',
  justifyContent: 'center',
  marginHorizontal: 20,
  shadowColor: '#000',
  shadowOffset: { width: 0, height: 4 },
  shadowOpacity: 0.1,
  shadowRadius: 4,
  elevation: 4,
};
const title: TextStyle = { fontSize: 16, fontFamily: fonts.bold, textAlign: 'center' };
const linkTitle: TextStyle = { ...title, fontSize: 12 };
const alternativeTitle: TextStyle = { ...linkTitle, fontFamily: fonts.semiBold };
const badge: ViewStyle = {
  position: 'absolute',
  top: 10,
  right: 10,
  bottom: 10,
  flexDirection: 'row',
  gap: 4,
  alignItems: 'center',
  justifyContent: 'center',
  paddingHorizontal: 12,
  borderRadius: 35,
};
const badgeText: TextStyle = { ...title, fontSize: 14 };

const styles = StyleSheet.create({
  primary: { ...filled, backgroundColor: '#000000' },
  primaryDisabled: { ...filled, backgroundColor: '#eee' },
  primaryTitle: { ...title, color: '#fff' },
  disabledTitle: { ...title, color: '#777' },
  badge: { ...badge, backgroundColor: 'rgba(0,0,0,0.15)' },
  badgeDisabled: { ...badge, backgroundColor: 'rgba(0,0,0,0.05)' },
  badgeText: { ...badgeText, color: '#fff' },
  badgeTextDisabled: { ...badgeText, color: '#999' },
  secondary: { ...filled, backgroundColor: '#F8F8F8' },
  secondaryTitle: { ...title, color: '#203152' },
  linkTitle: { ...linkTitle, color: '#000000' },
  linkTitleDisabled: { ...linkTitle, color: '#777' },
  alternativeTitle: { ...alternativeTitle, color: '#203152' },
  alternativeTitleDisabled: { ...alternativeTitle, color: '#777' },
});

const secondary = { container: styles.secondary, title: styles.secondaryTitle, loader: '#203152' };

/** The looks that a theme is laid over. */
export const looks = {
  primary: {
    enabled: {
      container: styles.primary,
      title: styles.primaryTitle,
      loader: '#ffffff',
      badge: styles.badge,
      badgeText: styles.badgeText,
    },
    disabled: {
      container: styles.primaryDisabled,
      title: styles.disabledTitle,
      loader: '#777777',
      badge: styles.badgeDisabled,
      badgeText: styles.badgeTextDisabled,
    },
  },
  secondary: { enabled: secondary, disabled: secondary },
  link: {
    enabled: { container: undefined, title: styles.linkTitle, loader: '' },
    disabled: { container: undefined, title: styles.linkTitleDisabled, loader: '' },
  },
  link_alt: {
    enabled: { container: undefined, title: styles.alternativeTitle, loader: '' },
    disabled: { container: undefined, title: styles.alternativeTitleDisabled, loader: '' },
  },
};
