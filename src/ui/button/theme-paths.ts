/** The families of screens whose buttons have theme styles of their own. */
export type ButtonFamily =
  'product_modal' | 'order_type_modal' | 'checkout' | 'signup_modal' | 'checkout_action_button' | 'upsell_modal';

type Paths = { container: string[]; title: string[]; badge: string[]; price: string[]; points: string[] };

const primary = (disabled: boolean, parent: ButtonFamily | undefined): Paths => {
  const paths = (element: string, ...families: ButtonFamily[]) => [
    `buttons,button_primary${disabled ? '_disabled' : ''},${element}`,
    ...(parent && families.includes(parent) ? [`${parent},button,${disabled ? 'disabled,' : ''}${element}`] : []),
  ];
  const price = paths('cost_text', 'product_modal', 'checkout');
  return {
    container: paths('button', 'product_modal', 'order_type_modal', 'checkout', 'signup_modal'),
    title: paths('text', 'product_modal', 'order_type_modal', 'checkout'),
    badge: paths('cost_background', 'product_modal', 'checkout'),
    price,
    points: !disabled && parent === 'product_modal' ? [...price, 'product_modal,button,points_text'] : price,
  };
};

const secondary = (disabled: boolean): Partial<Paths> => {
  const base = `buttons,button_secondary${disabled ? '_disabled' : ''}`;
  return { container: [`${base},button`], title: [`${base},text`] };
};

const link = (disabled: boolean, parent: ButtonFamily | undefined, alternative: boolean): Partial<Paths> => {
  const state = disabled ? '_disabled' : '';
  const action = `checkout,action_button${state}`;
  const titles: Partial<Record<ButtonFamily, string>> = alternative
    ? { checkout_action_button: `${action},text_alt` }
    : {
        checkout_action_button: `${action},text`,
        upsell_modal: `upsell_modal,button,link${state},text`,
        order_type_modal: `order_type_modal,site_card,button,link${state},text`,
      };
  const title = parent && titles[parent];
  return {
    container: [
      `buttons,button_link${state},button`,
      ...(parent === 'checkout_action_button' ? [`${action},button`] : []),
    ],
    title: [`buttons,button_link${state},text`, ...(title ? [title] : [])],
  };
};

const known = new Map<string, Paths>();

/** Where the theme keeps the looks of a button: for all screens, then for those of its own family. */
export function themePaths(type: string, disabled: boolean, parent: ButtonFamily | undefined): Paths {
  const key = `${type} ${disabled} ${parent}`;
  let paths = known.get(key);
  if (!paths) {
    paths = {
      badge: [],
      price: [],
      points: [],
      container: [],
      title: [],
      ...(type === 'primary'
        ? primary(disabled, parent)
        : type === 'secondary'
          ? secondary(disabled)
          : link(disabled, parent, type === 'link_alt')),
    };
    known.set(key, paths);
  }
  return paths;
}
