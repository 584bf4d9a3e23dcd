import { useEffect } from 'react';
import { ScrollView, View } from 'react-native';
import type { KeyboardViews } from './contract';

/** A browser lays the keyboard over the page. The app then takes what is left, and all in it is clear of the keyboard. */
function fitAboveKeyboard() {
  const root = document.getElementById('root');
  if (!root || !visualViewport) return;
  // Zooming in shrinks the viewport too, by its scale.
  const left = Math.round(visualViewport.height * visualViewport.scale);
  const isUp = left < document.documentElement.clientHeight - 1;
  root.style.height = isUp ? `${left}px` : '';
  if (!isUp) return;
  // Safari has pushed the page up to show the field.
  window.scrollTo(0, 0);
  // Sheets take their new height a frame later.
  requestAnimationFrame(() => requestAnimationFrame(showField));
}

function showField() {
  const field = document.activeElement;
  if (field?.matches('input, textarea')) field.scrollIntoView({ block: 'nearest' });
}

export const KeyboardRoot: KeyboardViews['KeyboardRoot'] = ({ children }) => {
  useEffect(() => {
    window.visualViewport?.addEventListener('resize', fitAboveKeyboard);
    return () => window.visualViewport?.removeEventListener('resize', fitAboveKeyboard);
  }, []);
  return children;
};

export const ClearOfKeyboard: KeyboardViews['ClearOfKeyboard'] = View;

export const ScrollsToField: KeyboardViews['ScrollsToField'] = ({ clearance: _, ...rest }) => <ScrollView {...rest} />;

export const AboveKeyboard: KeyboardViews['AboveKeyboard'] = ({ spare: _, ...rest }) => <View {...rest} />;
