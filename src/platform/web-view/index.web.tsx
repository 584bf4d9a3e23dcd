import { useEffect, useRef } from 'react';
import type { WebViewProps } from './contract';

/** Without its own origin the page has no cookies and no storage. */
export function WebView({ uri, label, onNavigation, onLoading }: WebViewProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  useEffect(() => {
    const hear = ({ source, data }: MessageEvent) => {
      if (source === frame.current?.contentWindow && typeof data?.address === 'string') onNavigation?.(data.address);
    };
    window.addEventListener('message', hear);
    return () => window.removeEventListener('message', hear);
  }, [onNavigation]);
  return (
    <iframe
      ref={frame}
      src={uri}
      title={label}
      sandbox="allow-scripts allow-forms"
      onLoad={() => onLoading?.(false)}
      style={{ flex: 1, width: '100%', border: 0 }}
    />
  );
}
