import { StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import type { SetKind } from '@/core/customise/dish';
import type { Id } from '@/core/model/id';
import { themed } from '@/core/theme';
import { untilThemeChanges } from '@/core/theme/remembered';
import { forGroup, withEndings } from '@/features/customise/theme-keys';
import { colours, space, type } from '@/ui/look';

type Section = {
  kind: SetKind | 'variations';
  /** The set's id, or the theme's name for variations. */
  id?: Id;
  sideways?: boolean;
  ingredients?: boolean;
  /** For the theme's looks of a set that can be closed. */
  fold?: 'open' | 'closed';
};

const content = 'product_modal,content';

/** The frame round a set's options, or round the variations. Which keys know a set's id differs by kind, as themes expect. */
export const sectionLook = untilThemeChanges(({ kind, id, sideways = false, ingredients, fold }: Section) => {
  const counted = kind === 'quantity';
  const base = `${content},${counted ? 'modifiers' : 'variations'}`;
  const keys = (element: string, byId: boolean) => [
    `${base},${element}`,
    ...forGroup([`${base},${element}`], byId ? id : undefined),
  ];
  const isOneOf = kind === 'single' || kind === 'variations';
  const title = `${base},header,title_text`;
  const subtitle = [
    ...(counted ? [] : [`${content},subtitle_text`]),
    ...keys('header,subtitle_text', !counted),
    ...(fold ? [`${base},header,subtitle_text_collapsed`] : []),
  ];
  const area = sideways
    ? styles.strip
    : kind === 'single' || counted
      ? styles.list
      : kind === 'multiple'
        ? styles.grid
        : styles.row;

  return {
    block: themed(keys('container', isOneOf), styles.block),
    header: themed(keys('header,container', isOneOf), styles.header),
    title: themed<TextStyle>(
      [
        `${content},title_text`,
        ...withEndings(title, [
          kind === 'variations' && id !== undefined && `_${id}`,
          counted ? ingredients && '_ingredients' : fold === 'closed' && '_collapsed',
        ]),
      ],
      styles.title,
    ),
    subtitle: themed(subtitle, styles.subtitle),
    subtitleInBody: themed(
      [...subtitle, ...(counted && fold ? [`${base},header,alt_subtitle_text`] : [])],
      styles.subtitleInBody,
    ),
    toggle: themed(`${base},header,show_content_button,container`, styles.toggle),
    toggleIcon: themed<TextStyle>(`${base},header,show_content_button,text`),
    brandedToggleIcon: themed<TextStyle>(`${content},variations,header,show_content_button,text`),
    area: themed<ViewStyle>(keys('items,container', isOneOf || sideways), area),
  };
});

export type SectionLook = ReturnType<typeof sectionLook>;

const inset = { paddingHorizontal: space.wide };
const wrapping = { ...inset, flexDirection: 'row', flexWrap: 'wrap' } as const;

const styles = StyleSheet.create({
  block: { marginBottom: space.wide },
  // What is asked goes below a title that needs the whole line.
  header: { ...wrapping, alignItems: 'center', columnGap: space.small, paddingVertical: space.small },
  title: { ...type.heading, flexGrow: 1, flexShrink: 1 },
  subtitle: type.detail,
  subtitleInBody: { ...type.detail, width: '100%', color: colours.inkSoft },
  toggle: { ...StyleSheet.absoluteFill, ...inset, alignItems: 'flex-end', justifyContent: 'center' },
  list: inset,
  grid: wrapping,
  row: { ...wrapping, columnGap: space.small },
  strip: { ...inset, gap: space.small },
});
