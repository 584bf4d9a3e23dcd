/** The camera's picture, filling its parent. It asks for the permission by itself. */
export type CodeReaderProps = {
  /** A QR code's text, again and again for as long as the code is in sight. */
  onRead: (text: string) => void;
  /** Called with the customer's answer, and again when they have changed it in the settings. */
  onPermission: (granted: boolean) => void;
};
