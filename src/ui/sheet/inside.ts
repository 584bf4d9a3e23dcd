import { type ComponentType, createContext } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';

export type ScrollAreaProps = ScrollViewProps & { ref?: React.Ref<unknown> };

/** What a sheet gives to the blocks inside it. */
export const Inside = createContext<{ titleId?: string; ScrollArea: ComponentType<ScrollAreaProps> }>({
  ScrollArea: ScrollView as ComponentType<ScrollAreaProps>,
});
