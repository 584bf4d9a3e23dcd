/** What checkout's message sheet shows. */
export type Message = {
  title: string;
  body: string;
  /** "order_time_adjusted": the main button leads to the order time sheet. Otherwise it only closes. */
  type?: 'order_time_adjusted' | null;
  showCancelButton?: boolean;
  cancelButtonText?: string;
  /** "Close" unless given. */
  primaryButtonText?: string | null;
};
