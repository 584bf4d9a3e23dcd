import { StyleSheet, View } from 'react-native';
import { configured, isTruthy, themed } from '@/core/theme';
import { fonts } from '@/ui/fonts';
import { Icon } from '@/ui/icon';
import { colours, space } from '@/ui/look';
import { isNotchedPhone } from '@/ui/screen-edges';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { useGroundBelow } from '@/ui/window';
import type { TabRoute } from './tab-routes';

type HomeTabBarProps = { routes: TabRoute[]; selected: number; onSelect: (position: number) => void };

/** The home's tabs along the foot of the screen. */
export function HomeTabBar({ routes, selected, onSelect }: HomeTabBarProps) {
  const bar = themed('tab_bar,container', styles.bar);
  useGroundBelow(bar);
  return (
    <View style={themed('tab_bar,wrapper', styles.wrapper)}>
      <View role="tablist" style={bar}>
        {routes.map((route, position) => (
          <Tab key={position} route={route} isSelected={position === selected} onPress={() => onSelect(position)} />
        ))}
      </View>
    </View>
  );
}

type TabProps = { route: TabRoute; isSelected: boolean; onPress: () => void };

function Tab({ route, isSelected, onPress }: TabProps) {
  const look = isSelected ? '_focused' : '';
  const isSolid = isSelected && themeHasSolidIcons();
  return (
    <Touchable role="tab" label={route.title} state={{ selected: isSelected }} onPress={onPress} style={styles.tab}>
      {isSelected && <View style={themed('tab_bar,indicator', styles.indicator)} />}
      {!isTruthy('menu,tabs_icon_hidden') && (
        <Icon
          name={route.icon}
          weight={isSolid ? 'solid' : 'light'}
          style={themed(`tab_bar,icon${look}`, styles.icon)}
        />
      )}
      <Text numberOfLines={1} style={themed(`tab_bar,label${look}`, styles.label)}>
        {route.title}
      </Text>
    </Touchable>
  );
}

const themeHasSolidIcons = () => configured<string>('menu,tab_bar_icon_style', 'light') === 'solid';

const styles = StyleSheet.create({
  // What covers a page may reach over the tabs.
  wrapper: { zIndex: -1 },
  bar: {
    flexDirection: 'row',
    marginBottom: isNotchedPhone ? 30 : 0,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colours.line,
    backgroundColor: colours.paper,
  },
  tab: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingTop: 5,
    paddingBottom: space.small,
    minHeight: 56,
  },
  indicator: { position: 'absolute', top: 0, left: 0, right: 0, height: 2, backgroundColor: 'transparent' },
  icon: { top: 5, fontSize: 20 },
  label: {
    marginTop: isNotchedPhone ? 7.5 : 0,
    paddingTop: 9,
    fontFamily: fonts.semiBold,
    fontSize: 11,
    lineHeight: 14,
  },
});
