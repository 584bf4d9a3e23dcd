/** In what the sheet that adds a dish and the one that changes it differ. */
export type Mode = {
  /** The main button leads to a set that needs a choice; otherwise it is disabled until there is none. */
  guides: boolean;
  /** A tap in a required set that is full points at its limit. */
  flashesLimit: boolean;
  /** A required set stays closed until the one before it is answered. */
  foldsUnanswered: boolean;
  /** A set that can be closed tells its limits in its header, in looks and with icons of the theme's own. */
  dressesFolded: boolean;
  /** The theme also styles the close icon and the main button's texts, and fits the round picture. */
  dressesControls: boolean;
  /** Sets that the theme hides can be called up. */
  offersHiddenSets: boolean;
  /** The brand's analytics hear what happens. */
  reports: boolean;
  /** More variations than this scroll sideways. */
  variationsInRow: number;
  /** Where the theme keeps a kiosk's times. */
  timers: 'product' | 'menu';
};

export const adding: Mode = {
  guides: true,
  flashesLimit: true,
  foldsUnanswered: true,
  dressesFolded: true,
  dressesControls: true,
  offersHiddenSets: false,
  reports: true,
  variationsInRow: 2,
  timers: 'product',
};

export const editing: Mode = {
  guides: false,
  flashesLimit: false,
  foldsUnanswered: false,
  dressesFolded: false,
  dressesControls: false,
  offersHiddenSets: true,
  reports: false,
  variationsInRow: 3,
  timers: 'menu',
};
