import { StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { themed } from '@/core/theme';
import { untilThemeChanges } from '@/core/theme/remembered';
import { type Endings, ifShown, withEndings } from '@/features/customise/theme-keys';
import { colours, radius, space, touchSize, type } from '@/ui/look';

type RowState = { compact: boolean; edited: boolean; covered: boolean; isFirst: boolean; isLast: boolean };

const base = 'product_modal,content,modifiers,items';

export const rowLook = untilThemeChanges(({ compact, edited, covered, isFirst, isLast }: RowState) => {
  const changed = edited && '_edited';
  const position = [isFirst && '_first_item', isLast && '_last_item'];
  const look = <Style extends object>(element: string, own: Style, endings: Endings = [changed]) =>
    themed(withEndings(`${base},item,${element}`, endings), own);
  const layout = compact ? compactStyles : standardStyles;

  return {
    row: [
      look('container', styles.row, [changed, ...position]),
      compact ? styles.compactEdge : themed<ViewStyle>(`${base},sub_item,container`),
    ],
    pictureBox: look('image_container', styles.pictureBox),
    placeholder: look('image_null_container', styles.pictureBox),
    picture: look('image', styles.picture),
    noPicture: look('image', styles.noPicture),
    countBox: [look('quantity_count_container', styles.countBox), !edited && styles.unseen],
    count: look<TextStyle>('quantity_count_text', layout.count),
    texts: look<ViewStyle>('text_container', layout.texts, [changed, compact && covered && '_disabled']),
    countLabel: look(edited ? 'quantity_text_edited' : 'quantity_text', styles.countLabel, []),
    titleBlock: look('title_container', styles.untouched, []),
    title: look<TextStyle>('title_text', layout.title),
    description: look('description_text', styles.description),
    info: look<ViewStyle>('info_container', layout.info, []),
    cost: look<TextStyle>('cost_text', layout.cost),
    button: look<ViewStyle>('quantity_left_button_container', layout.button),
    buttonIcon: look<TextStyle>('quantity_left_button_text', layout.buttonIcon),
    separator: isLast ? null : ifShown(look('seperator', styles.separator, [])),
    editedMark: edited && !compact ? look('selected_tab', styles.editedMark, position) : null,
    cover: covered ? look('disabled_overlay', styles.cover, []) : null,
  };
});

export type RowLook = ReturnType<typeof rowLook>;

/** Presses go through to the row behind. */
const untouched = { pointerEvents: 'none' } as const;

/** The list's own margin, which the mark and the cover reach across. */
const margin = -space.wide;

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.medium,
    minHeight: touchSize,
    paddingVertical: space.small,
  },
  compactEdge: { borderColor: '#eee' },
  untouched,
  unseen: { opacity: 0 },
  pictureBox: { ...untouched, width: 80, height: 80, borderRadius: radius.medium, overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
  noPicture: { width: '100%', height: '100%', backgroundColor: colours.tint },
  countBox: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.shade,
  },
  countLabel: { ...type.label, ...untouched },
  description: type.detail,
  separator: {
    display: 'none',
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 1,
    backgroundColor: colours.line,
  },
  editedMark: { position: 'absolute', top: 0, bottom: 0, left: margin, width: 5, backgroundColor: colours.ink },
  cover: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: margin,
    right: margin,
    backgroundColor: 'rgba(251, 251, 251, 0.7)',
  },
});

const standardStyles = StyleSheet.create({
  count: { ...type.title, fontSize: 28, color: colours.paper },
  texts: { flex: 1, pointerEvents: 'box-none' },
  title: type.strong,
  info: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', pointerEvents: 'box-none' },
  cost: { ...type.detail, ...untouched },
  button: { padding: space.hair },
  buttonIcon: { color: '#E62929' },
});

const compactStyles = StyleSheet.create({
  count: { ...type.strong, minWidth: 22 },
  texts: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  title: { ...type.strong, width: '30%', flexGrow: 1 },
  info: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
  cost: { ...type.detail, width: 60, textAlign: 'right' },
  button: { backgroundColor: colours.ink },
  buttonIcon: { color: colours.paper },
});
