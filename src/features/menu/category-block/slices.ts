import { StyleSheet, type ViewStyle } from 'react-native';

const noUpperEdge: ViewStyle = {
  marginTop: 0,
  paddingTop: 0,
  borderTopWidth: 0,
  borderTopLeftRadius: 0,
  borderTopRightRadius: 0,
};
const noLowerEdge: ViewStyle = {
  marginBottom: 0,
  paddingBottom: 0,
  borderBottomWidth: 0,
  borderBottomLeftRadius: 0,
  borderBottomRightRadius: 0,
};

/** The same style with each edge and corner named by itself. */
function byEdge(style: ViewStyle): ViewStyle {
  const {
    margin,
    marginVertical = margin,
    padding,
    paddingVertical = padding,
    borderRadius,
    borderWidth,
    ...rest
  } = style;
  const edges: ViewStyle = {
    marginHorizontal: margin,
    marginTop: marginVertical,
    marginBottom: marginVertical,
    paddingHorizontal: padding,
    paddingTop: paddingVertical,
    paddingBottom: paddingVertical,
    borderLeftWidth: borderWidth,
    borderRightWidth: borderWidth,
    borderTopWidth: borderWidth,
    borderBottomWidth: borderWidth,
    borderTopLeftRadius: borderRadius,
    borderTopRightRadius: borderRadius,
    borderBottomLeftRadius: borderRadius,
    borderBottomRightRadius: borderRadius,
  };
  return { ...Object.fromEntries(Object.entries(edges).filter(([, value]) => value !== undefined)), ...rest };
}

/**
 * The style of a box that the list draws in several rows. Only the first row has the box's upper edge, only the
 * last one its lower edge, so that together they look like one.
 */
export function slices(box: ViewStyle) {
  const whole = byEdge(box);
  const styles = StyleSheet.create({
    whole,
    head: { ...whole, ...noLowerEdge },
    middle: { ...whole, ...noUpperEdge, ...noLowerEdge },
    foot: { ...whole, ...noUpperEdge },
  });
  return (isFirst: boolean, isLast: boolean) => {
    if (isFirst) return isLast ? styles.whole : styles.head;
    return isLast ? styles.foot : styles.middle;
  };
}
