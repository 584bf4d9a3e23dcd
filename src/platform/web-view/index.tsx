import { WebView as NativeWebView } from 'react-native-webview';
import { openWherePossible } from '@/platform/links/open';
import type { WebViewProps } from './contract';

/** Web pages, and what a page writes into a frame of its own. */
const mayLoad = /^(https?|about):/i;
const contact = /^(tel|mailto):/i;

/** The package would open any other address with the device, without a tap. So it sees none as foreign. */
const anywhere = ['*'];

/** Scripts are injected only where somebody takes the page's messages. */
const ignore = () => {};

export const WebView = ({
  uri,
  label,
  script,
  scrolls = false,
  opensDialler = false,
  userAgent,
  onNavigation,
  onLoading,
}: WebViewProps) => (
  <NativeWebView
    source={{ uri }}
    aria-label={label}
    incognito
    cacheEnabled={false}
    saveFormDataDisabled
    scrollEnabled={scrolls}
    nestedScrollEnabled={scrolls}
    userAgent={userAgent}
    originWhitelist={anywhere}
    onShouldStartLoadWithRequest={({ url }) => {
      if (opensDialler && contact.test(url)) void openWherePossible(url);
      return mayLoad.test(url);
    }}
    // Android would open a link that asks for a window of its own in the system's browser.
    setSupportMultipleWindows={false}
    onNavigationStateChange={({ url }) => onNavigation?.(url)}
    onLoadStart={() => onLoading?.(true)}
    onLoadEnd={() => onLoading?.(false)}
    injectedJavaScript={script}
    injectedJavaScriptForMainFrameOnly={false}
    onMessage={ignore}
    style={{ backgroundColor: 'transparent' }}
  />
);
