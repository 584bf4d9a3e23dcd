import { WebView as NativeWebView } from 'react-native-webview';
import type { WebViewProps } from './contract';

/** Scripts are injected only where somebody takes the page's messages. */
const ignore = () => {};

export const WebView = ({ uri, label, script, scrolls = false, userAgent, onNavigation, onLoading }: WebViewProps) => (
  <NativeWebView
    source={{ uri }}
    aria-label={label}
    incognito
    cacheEnabled={false}
    saveFormDataDisabled
    scrollEnabled={scrolls}
    nestedScrollEnabled={scrolls}
    userAgent={userAgent}
    onNavigationStateChange={({ url }) => onNavigation?.(url)}
    onLoadStart={() => onLoading?.(true)}
    onLoadEnd={() => onLoading?.(false)}
    injectedJavaScript={script}
    injectedJavaScriptForMainFrameOnly={false}
    onMessage={ignore}
    style={{ backgroundColor: 'transparent' }}
  />
);
