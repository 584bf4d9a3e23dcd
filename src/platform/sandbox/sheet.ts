import { settings } from '@/platform/settings';

export const sandboxAddress = (path: string, query: Record<string, string> = {}) =>
  `${new URL(path, settings.PLENWICK_API_URL)}?${new URLSearchParams(query)}`;

/**
 * Lays one of the sandbox's pages over the app, as a phone does with a screen that isn't the app's own.
 * `answer` is what the page posts to its parent, or null when it was closed without one.
 */
export function showSandboxSheet<Answer>(title: string, address: string) {
  const dialog = document.createElement('dialog');
  const frame = Object.assign(document.createElement('iframe'), { title, src: address });
  dialog.ariaLabel = title;
  dialog.style.cssText = 'margin:auto auto 0;padding:0;border:0;border-radius:16px 16px 0 0;width:480px;max-width:100%';
  frame.style.cssText = 'display:block;border:0;width:100%;height:min(440px,85vh)';
  // The page's own way out is gone when its request goes wrong.
  const cross = Object.assign(document.createElement('button'), { textContent: '×', ariaLabel: `Close ${title}` });
  cross.style.cssText =
    'position:absolute;top:8px;right:8px;width:44px;height:44px;border:0;background:none;font-size:28px';
  cross.onclick = () => dialog.close();
  dialog.append(frame, cross);

  const answer = new Promise<Answer | null>((resolve) => {
    const hear = ({ source, data }: MessageEvent) => {
      if (source !== frame.contentWindow) return;
      resolve(data);
      dialog.close();
    };
    window.addEventListener('message', hear);
    dialog.onclose = () => {
      window.removeEventListener('message', hear);
      dialog.remove();
      resolve(null);
    };
  });
  document.body.append(dialog);
  dialog.showModal();
  return { answer, close: () => dialog.close() };
}
