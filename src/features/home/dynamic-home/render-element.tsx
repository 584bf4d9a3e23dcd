import React from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import type { SignedInCustomer } from '@/core/model/customer';
import type { HomeElement } from '@/core/model/site';
import type { AppState } from '@/core/state/app-state';
import ThemeMethods from '@/core/theme';
import { Touchable } from '@/ui/touchable';
import { evaluateConditions } from './conditions';
import { viewOf } from './views';

/** By the device's clock. */
export function getDayBasedOnTime(hour = new Date().getHours()) {
  if (hour < 11) return 'morning';
  if (hour < 14) return 'midday';
  return hour < 17 ? 'afternoon' : 'evening';
}

/** A text with the customer's details in it: where there is nothing to say, " {first_name}" goes with its blank. */
export const fillIn = (text: string, variables: readonly string[] | null | undefined, user: SignedInCustomer) =>
  (variables ?? []).reduce((filled, name) => {
    const value = user && Object.hasOwn(user, name) ? user[name as keyof typeof user] : undefined;
    return filled.replace(` {${name}}`, () => (value ? ` ${value}` : ''));
  }, text);

/** A style is given whole, or as a list in which texts name styles of the theme. */
const styleOf = (style: unknown): StyleProp<ViewStyle> =>
  Array.isArray(style)
    ? style.map((entry) => (typeof entry === 'string' ? (ThemeMethods.getStyle(entry) as ViewStyle[]) : entry))
    : typeof style === 'object'
      ? (style as ViewStyle)
      : undefined;

/** Data can't hold code: what takes some, or stands in for the element's own content, is left out. */
const isForData = ([name]: [string, unknown]) =>
  !/^on[A-Z]/.test(name) && !['children', 'key', 'ref', 'style', 'dangerouslySetInnerHTML'].includes(name);

const isWanted = ({ condition, children, props }: HomeElement, state: AppState) =>
  (!condition || evaluateConditions(condition, state)) &&
  (typeof children !== 'string' || !props?.time || props.time === getDayBasedOnTime());

type OnPress = (touchable: HomeElement) => void;

type ElementProps = { element: HomeElement; onPress: OnPress };

function Element({ element, onPress }: ElementProps) {
  const isShown = useSelector((state: AppState) => isWanted(element, state));
  const user = useSelector((state: AppState) => state.user);
  if (!isShown) return null;

  const { type, children, variables } = element;
  const props = element.props ?? {};
  const style = styleOf(props.style);
  const data = Object.fromEntries(Object.entries(props).filter(isForData));
  const inside = Array.isArray(children) ? renderElements(children, onPress) : undefined;
  if (type === 'TouchableOpacity') {
    return (
      <Touchable {...data} onPress={() => onPress(element)} style={style}>
        {inside}
      </Touchable>
    );
  }
  const View = viewOf(type);
  const text = type === 'Text' && typeof children === 'string' ? fillIn(children, variables, user) : undefined;
  return (
    <View {...data} style={style}>
      {text ?? inside}
    </View>
  );
}

/** A broken element draws nothing, and leaves the others alone. */
class Boundary extends React.Component<ElementProps, { broken: boolean }> {
  state = { broken: false };

  static getDerivedStateFromError = () => ({ broken: true });

  componentDidUpdate({ element }: ElementProps) {
    if (this.state.broken && element !== this.props.element) this.setState({ broken: false });
  }

  render() {
    return this.state.broken ? null : <Element {...this.props} />;
  }
}

export const renderElements = (elements: readonly HomeElement[], onPress: OnPress) =>
  elements.map((element, position) => <Boundary key={position} element={element} onPress={onPress} />);
