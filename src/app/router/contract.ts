import type { ComponentType } from 'react';
import type { SceneKey } from '@/core/navigation/scenes';

/** The screens by their keys; a scene whose screen doesn't exist yet is missing. */
// biome-ignore lint/suspicious/noExplicitAny: a scene's props are typed where it is opened
export type SceneTable = Partial<Record<SceneKey, ComponentType<any>>>;

export type RouterProps = {
  scenes: SceneTable;
  /** Called after every change of scene. */
  onStateChange: () => void;
};
