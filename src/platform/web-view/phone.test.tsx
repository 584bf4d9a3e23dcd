import { render } from '@testing-library/react';
import { Linking } from 'react-native';
import type { WebViewProps as NativeProps } from 'react-native-webview';
import { createOnShouldStartLoadWithRequest } from 'react-native-webview/lib/WebViewShared';
import type { WebViewProps } from './contract';

const mockDrawn = jest.fn((_props: NativeProps) => null);
jest.mock('react-native-webview', () => ({ WebView: mockDrawn }));

const { WebView } = jest.requireActual<{ WebView: React.ComponentType<WebViewProps> }>('./index.tsx');

const [nothing, dialled] = [[], ['tel:+61491570156']];

test.each([
  ['https://partner.test/track', true, nothing, nothing],
  ['about:srcdoc', true, nothing, nothing],
  ['tel:+61491570156', false, dialled, nothing],
  ['sms:+61491570156?body=hi', false, nothing, nothing],
  ['otherapp://open', false, nothing, nothing],
  ['javascript:alert(1)', false, nothing, nothing],
])('a page that goes to %s: it loads %s', async (url, loads, opened, openedAtKiosk) => {
  const open = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  jest.spyOn(Linking, 'canOpenURL').mockResolvedValue(true);
  for (const opensDialler of [true, false]) {
    open.mockClear();
    render(<WebView uri="https://partner.test" label="Partner" opensDialler={opensDialler} />);
    const { originWhitelist = [], onShouldStartLoadWithRequest } = mockDrawn.mock.lastCall?.[0] ?? {};
    const answer = jest.fn();
    // The package's own judge, which opens what it takes for foreign.
    createOnShouldStartLoadWithRequest(
      answer,
      originWhitelist,
      onShouldStartLoadWithRequest,
    )({ nativeEvent: { url, lockIdentifier: 1 } } as never);
    await new Promise((resolve) => setTimeout(resolve));
    expect(answer).toHaveBeenCalledWith(loads, url, 1);
    expect(open.mock.calls.flat()).toEqual(opensDialler ? opened : openedAtKiosk);
  }
});
