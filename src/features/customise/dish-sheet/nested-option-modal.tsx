import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { needsChoice } from '@/core/customise/options';
import { plainText } from '@/core/model/character-references';
import { themed } from '@/core/theme';
import { ButtonBar, barHeight, sheetColumn } from '@/features/customise/button-bar';
import type { Choosing, Opened } from '@/features/customise/choosing';
import type { Mode } from '@/features/customise/mode';
import { SetList } from '@/features/customise/option-sets/set-list';
import { notched } from '@/features/customise/theme-keys';
import { Button } from '@/ui/button';
import { haptic } from '@/ui/haptic';
import { space } from '@/ui/look';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { Scrolling } from './scrolling';

type Props = { opened: Opened; choosing: Choosing; mode: Mode };

/** The sets that an option opened. Left without a confirmation, it takes the option back. */
export function NestedOptionModal({ opened: { option, sets }, choosing, mode }: Props) {
  const sheet = useRef<SheetHandle>(null);
  const list = useRef<SetList>(null);
  const [scrolling] = useState(() => new Scrolling());
  const isShort = () => sets.some(needsChoice(choosing.options));

  const confirm = () => {
    if (isShort()) return list.current?.guide();
    haptic('impactLight');
    sheet.current?.close(choosing.keep);
  };
  const dismiss = () => {
    haptic('impactLight');
    choosing.dismiss();
  };

  return (
    <Sheet
      ref={sheet}
      label={plainText(option.name)}
      themes={themes}
      onClosed={dismiss}
      onDraggedShut={() => (isShort() ? choosing.dismiss() : choosing.keep())}
    >
      <View
        style={[
          { paddingBottom: barHeight() },
          themed(notched('payinstore_modal,scroll_container_edit', '_iphonex'), styles.scroller),
        ]}
      >
        <Sheet.Body ref={scrolling.area}>
          <View ref={scrolling.content} style={[styles.content, sheetColumn()]}>
            <SetList
              ref={list}
              sets={sets}
              choosing={choosing}
              mode={mode}
              errorColour="#000000"
              scrollTo={scrolling.to}
            />
          </View>
        </Sheet.Body>
      </View>
      <ButtonBar>
        <Button parent="product_modal" title="Confirm Selection" onPress={confirm} />
      </ButtonBar>
    </Sheet>
  );
}

const themes = {
  handle: ['content_modal,drag_icon'],
  panel: ['content_modal,content_container_modal', 'payinstore_modal,container'],
};

const styles = StyleSheet.create({ scroller: { flexShrink: 1 }, content: { paddingTop: space.wide } });
