import { useEffect, useMemo, useRef } from 'react';
import { type LayoutRectangle, ScrollView, StyleSheet, type ViewStyle } from 'react-native';
import type { Id } from '@/core/model/id';
import type { ThemeKeyPath } from '@/core/model/theme';
import { themed } from '@/core/theme';
import { fonts } from '@/ui/fonts';
import { useNewest } from '@/ui/newest';
import { Picture } from '@/ui/picture';
import { memo } from '@/ui/redraw';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

export type Tab = { key: Id; id: Id; name: string; image?: string | null };

type TabBarProps = {
  tabs: readonly Tab[];
  selected: number;
  onSelect: (tab: number) => void;
  disabled?: boolean;
  /** Where the theme has the styles of a tab. */
  theme: ThemeKeyPath;
  style?: ViewStyle;
};

/** Tabs to choose from with a thumb; the selected one is brought to the middle. */
export function TabBar({ tabs, selected, onSelect, disabled, theme, style }: TabBarProps) {
  const scroller = useRef<ScrollView>(null);
  const width = useRef(0);
  const places = useRef<LayoutRectangle[]>([]);
  const select = useNewest(onSelect);
  const bar = useMemo<Bar>(
    () => ({
      select: (at) => select.current(at),
      place: (at, layout) => {
        places.current[at] = layout;
      },
    }),
    [select],
  );

  useEffect(() => {
    const place = places.current[selected];
    if (place) scroller.current?.scrollTo({ x: place.x + (place.width - width.current) / 2, animated: true });
  }, [selected]);

  return (
    <ScrollView
      ref={scroller}
      horizontal
      role="tablist"
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      onLayout={({ nativeEvent }) => {
        width.current = nativeEvent.layout.width;
      }}
      style={style}
    >
      {tabs.map((tab, at) => (
        <TabButton
          key={tab.key}
          tab={tab}
          at={at}
          isSelected={at === selected}
          isLast={at === tabs.length - 1}
          theme={theme}
          disabled={disabled}
          bar={bar}
        />
      ))}
    </ScrollView>
  );
}

type Bar = { select: (at: number) => void; place: (at: number, layout: LayoutRectangle) => void };

type TabButtonProps = {
  tab: Tab;
  at: number;
  bar: Bar;
  isSelected: boolean;
  isLast: boolean;
} & Pick<TabBarProps, 'theme' | 'disabled'>;

/** The highlight moves in the middle of a swipe: only two of the many tabs are drawn again for it. */
const TabButton = memo(function TabButton({ tab, at, bar, isSelected, isLast, theme, disabled }: TabButtonProps) {
  const isFirst = at === 0;
  const { id, name, image } = tab;
  const paths = (element: string) => (isSelected ? [element, `${element}_selected`] : [element]);
  const container = `${theme},container`;
  return (
    <Touchable
      role="tab"
      label={name}
      state={{ selected: isSelected }}
      disabled={disabled}
      activeOpacity={1}
      hitSlop={reach}
      onPress={() => bar.select(at)}
      onLayout={({ nativeEvent }) => bar.place(at, nativeEvent.layout)}
      style={[
        styles.tab,
        isSelected && styles.selected,
        isFirst && styles.first,
        isLast && styles.last,
        themed<ViewStyle>([
          ...paths(container),
          ...(isLast ? [`${container}_last_item`] : []),
          ...(isFirst ? [`${container}_first_item`] : []),
          `${container}_${id}`,
        ]),
      ]}
    >
      {image ? (
        <Picture uri={image} contentFit="contain" style={themed(paths(`${theme},image`), styles.image)} />
      ) : (
        <Text numberOfLines={1} style={themed(paths(`${theme},text`), isSelected ? styles.selectedName : styles.name)}>
          {name}
        </Text>
      )}
    </Touchable>
  );
});

const reach = { top: 6, bottom: 6 };

const styles = StyleSheet.create({
  tab: {
    justifyContent: 'center',
    height: 38,
    maxWidth: 280,
    marginRight: 5,
    paddingHorizontal: 16,
    borderRadius: 10,
    backgroundColor: '#eee',
  },
  selected: { backgroundColor: '#000' },
  first: { marginLeft: 30 },
  last: { marginRight: 30 },
  name: { fontFamily: fonts.semiBold, fontSize: 14, color: '#000' },
  selectedName: { fontFamily: fonts.semiBold, fontSize: 14, color: '#fff' },
  image: { width: 30, height: 30 },
});
