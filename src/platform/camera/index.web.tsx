import { type CSSProperties, useEffect, useEffectEvent, useReducer, useRef } from 'react';
import { onSandboxEvent } from '@/platform/sandbox/events';
import { sandboxState } from '@/platform/sandbox/state';
import { settings } from '@/platform/settings';
import type { CodeReaderProps } from './contract';

/** Milliseconds between two looks at the picture. */
const pause = 200;

/** The camera's picture; "refused"; or null in the sandbox on a machine without a camera, where codes are set off. */
async function openCamera(): Promise<MediaStream | 'refused' | null> {
  try {
    if (settings.sandbox && (await sandboxState()).camera === 'refused') return 'refused';
    return await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } });
  } catch (cause) {
    return settings.sandbox && (cause as Error).name !== 'NotAllowedError' ? null : 'refused';
  }
}

async function readCodes(video: HTMLVideoElement, stream: MediaStream, onRead: (text: string) => void) {
  video.srcObject = stream;
  const { detector } = await import('./detector');
  while (stream.active) {
    if (video.readyState >= video.HAVE_CURRENT_DATA)
      for (const { rawValue } of await detector.detect(video)) onRead(rawValue);
    await new Promise((resolve) => setTimeout(resolve, pause));
  }
}

const turnOff = (camera: Awaited<ReturnType<typeof openCamera>>) => {
  if (camera && camera !== 'refused') for (const track of camera.getTracks()) track.stop();
};

export function CodeReader({ onRead, onPermission }: CodeReaderProps) {
  const video = useRef<HTMLVideoElement>(null);
  const [attempt, tryAgain] = useReducer((attempts: number) => attempts + 1, 0);
  const isRefused = useRef(false);
  const read = useEffectEvent(onRead);
  const answer = useEffectEvent(onPermission);

  useEffect(() => onSandboxEvent('code', ({ text }) => isRefused.current || read(text)), []);

  useEffect(() => {
    let wanted = true;
    const opening = openCamera();
    void opening.then((camera) => {
      if (!wanted) return;
      isRefused.current = camera === 'refused';
      answer(!isRefused.current);
      // The page has the focus again when the customer comes back from the browser's settings.
      if (camera === 'refused') window.addEventListener('focus', tryAgain);
      else if (camera && video.current)
        readCodes(video.current, camera, read).catch((cause) => console.warn("Codes can't be read", cause));
    });
    return () => {
      wanted = false;
      window.removeEventListener('focus', tryAgain);
      void opening.then(turnOff);
    };
  }, [attempt]);

  return <video ref={video} autoPlay muted playsInline style={picture} />;
}

const picture: CSSProperties = { position: 'absolute', width: '100%', height: '100%', objectFit: 'cover' };
