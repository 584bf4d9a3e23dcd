import { Camera, CameraView } from 'expo-camera';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet } from 'react-native';
import { appState } from '@/platform/app-state';
import type { CodeReaderProps } from './contract';

export function CodeReader({ onRead, onPermission }: CodeReaderProps) {
  const [granted, setGranted] = useState(false);
  const take = useEffectEvent((answer: { granted: boolean }) => {
    setGranted(answer.granted);
    onPermission(answer.granted);
  });

  useEffect(() => {
    const refuse = (cause: unknown) => {
      console.warn("The camera can't be asked for", cause);
      take({ granted: false });
    };
    Camera.requestCameraPermissionsAsync().then(take, refuse);
    // The question itself puts the app away for a moment: asking again on each return would never end.
    return appState.subscribe((state) => state === 'active' && Camera.getCameraPermissionsAsync().then(take, refuse));
  }, []);

  return (
    granted && (
      <CameraView
        barcodeScannerSettings={{ barcodeTypes: ['qr'] }}
        onBarcodeScanned={({ data }) => onRead(data)}
        style={StyleSheet.absoluteFill}
      />
    )
  );
}
