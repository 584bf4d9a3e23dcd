/** What checkout's message sheet shows. */
export type Message = {
  title: string;
  body: string;
  /** With one, the main button leads to the order time sheet, or to that of the order type. Otherwise it only closes. */
  type?: 'order_time_adjusted' | 'details_required' | null;
  showCancelButton?: boolean;
  cancelButtonText?: string;
  /** "Close" unless given. */
  primaryButtonText?: string | null;
};
