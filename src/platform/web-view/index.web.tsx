import type { WebViewProps } from './contract';

/** Without its own origin the page has no cookies and no storage. */
export const WebView = ({ uri, label }: WebViewProps) => (
  <iframe src={uri} title={label} sandbox="allow-scripts allow-forms" style={{ flex: 1, width: '100%', border: 0 }} />
);
