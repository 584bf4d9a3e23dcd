import { type StyleProp, type TextStyle, View } from 'react-native';
import { plainText } from '@/core/model/character-references';
import type { Id } from '@/core/model/id';
import type { OptionItem } from '@/core/model/menu';
import { roundToCents } from '@/core/model/money';
import ThemeMethods from '@/core/theme';
import { DishPhoto } from '@/ui/dish-photo';
import { Mark, Switch } from '@/ui/form';
import { haptic } from '@/ui/haptic';
import { Icon } from '@/ui/icon';
import { colours } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { TagChips } from '@/ui/tag-chips';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { columnCount, costText, type TileLook, type TilePlace, tileLook, tileTheme } from './tile-look';

export type RadioButtonProps = {
  /** A variation, a part of its name, or an option. */
  choice: Pick<OptionItem, 'name' | 'description' | 'image' | 'tags'>;
  /** A "part" of a variation's name has no mark where the theme's style tells it; a "deal" option is only picked. */
  kind: 'radio' | 'checkbox' | 'part' | 'deal';
  groupId?: Id;
  place: TilePlace;
  position: number;
  of: number;
  cost?: number;
  checked?: boolean;
  disabled?: boolean;
  /** Why it can't be chosen, such as "Out of stock". */
  refusal?: string;
  /** What was chosen under it, a line each. */
  nestedOptions?: string;
  onSelect: () => void;
};

const roles = { radio: 'radio', checkbox: 'checkbox', part: 'radio', deal: 'button' } as const;

function isSwitchRow({ choice, groupId }: RadioButtonProps) {
  const groups = ThemeMethods.getConfig('menu,switch_style_modifier_lists');
  return choice.image === '' && Array.isArray(groups) && groups.includes(groupId);
}

/** The tile of one choice. It draws what it is told, and passes presses on. */
export function RadioButton(props: RadioButtonProps) {
  const { choice, kind, groupId, place, position, of, cost = 0, nestedOptions, onSelect } = props;
  const { checked = false, disabled = false, refusal } = props;
  const inStock = refusal === undefined;
  const look = tileLook({
    groupId,
    place,
    checked,
    disabled,
    inStock,
    isFirst: position === 0,
    isLast: position === of - 1,
    isDealOption: kind === 'deal',
    endsRow: (position + 1) % columnCount() === 0,
  });
  const press = () => {
    haptic('impactLight');
    onSelect();
  };
  const price = roundToCents(cost) > 0 ? costText(cost, groupId) : '';
  const description = plainText(choice.description);
  const heading = (
    <>
      {line(plainText(choice.name), look.title, 2)}
      {line(description, look.description, 10)}
      {line(price, look.secondCost)}
    </>
  );

  if (isSwitchRow(props)) {
    return (
      <Touchable role="switch" state={{ checked }} disabled={disabled} onPress={press} style={look.switchRow}>
        <Switch on={checked} onColor="#3BD141" offColor="#D5D5D5" />
        <View style={look.switchTexts}>{heading}</View>
      </Touchable>
    );
  }
  return (
    <Touchable
      role={roles[kind]}
      state={kind === 'deal' ? undefined : { checked }}
      disabled={disabled || (!inStock && !checked)}
      activeOpacity={0.7}
      onPress={press}
      style={look.container}
    >
      {pictureBox(choice, look, checked && kind !== 'part')}
      <View style={look.texts}>
        <View style={look.innerTexts}>{heading}</View>
        {line(price, look.cost)}
        {nestedOptions ? (
          <View style={look.choices}>{line(nestedOptions, look.choice)}</View>
        ) : (
          line(description, look.secondDescription, 10)
        )}
        {refusal && line(refusal, look.badge)}
      </View>
      {kind !== 'deal' && !(kind === 'part' && look.tellsChosen) && mark(roles[kind], checked, look)}
    </Touchable>
  );
}

// A large dish has hundreds of tiles: their parts are no components of their own, and what is hidden isn't built.

const line = (text: string, style: StyleProp<TextStyle>, lines?: number) =>
  text && style ? (
    <Text numberOfLines={lines} style={style}>
      {text}
    </Text>
  ) : null;

function pictureBox({ image, tags }: RadioButtonProps['choice'], look: TileLook, ticked: boolean) {
  const style = image ? look.pictureBox : look.placeholder;
  if (!style) return null;
  return (
    <View style={style}>
      {image ? (
        <>
          <DishPhoto
            uri={image}
            contentFit="contain"
            style={look.picture}
            waitingStyle={look.waiting}
            spinnerStyle={look.spinner}
          />
          <TagChips tags={tags} theme={tileTheme} row="tags_container" text="tag_text" />
        </>
      ) : null}
      {ticked && (
        <View style={look.overlay}>
          <Icon name="check" size={28} color={colours.paper} style={look.markParts.icon} />
        </View>
      )}
    </View>
  );
}

function mark(kind: 'radio' | 'checkbox', checked: boolean, look: TileLook) {
  const drawn = <Mark kind={kind} chosen={checked} branded style={look.mark} styles={look.markParts} />;
  return checked ? <Motion movement="zoomIn">{drawn}</Motion> : drawn;
}
