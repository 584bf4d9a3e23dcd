import type { ComponentType } from 'react';
import type { SceneKey, SceneProps } from '@/core/navigation/scenes';

/** The screens by their keys. */
export type SceneTable = { [Key in SceneKey]: ComponentType<SceneProps<Key>> };

export type RouterProps = { scenes: SceneTable };
