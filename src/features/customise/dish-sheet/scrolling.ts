import { createRef } from 'react';
import type { ScrollView, View } from 'react-native';

/** What stays in sight above a set that is scrolled to. */
const lead = 150;

/** Moves what scrolls in a sheet. `content` is the one view in it. */
export class Scrolling {
  readonly area = createRef<ScrollView>();
  readonly content = createRef<View>();

  to = (view: View) => {
    if (!this.content.current) return;
    view.measureLayout(this.content.current, (_, top) => this.area.current?.scrollTo({ y: Math.max(0, top - lead) }));
  };

  toEnd = () => this.area.current?.scrollToEnd();
}
