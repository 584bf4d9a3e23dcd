import React from 'react';
import { StyleSheet, View } from 'react-native';
import type { SceneProps } from '@/core/navigation/scenes';
import { themed } from '@/core/theme';
import { CentredRow } from '@/features/order-setup/centred-row';
import { Button } from '@/ui/button';
import { buttonRoom, colours, column, radius, space, touchSize, type } from '@/ui/look';
import { homeBarHeight } from '@/ui/screen-edges';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { StatusBarLook } from '@/ui/status-bar';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

/** One of an input's options, such as a table. */
export class DataSourcePicker extends React.Component<SceneProps<'dataSourcePicker'>, { value: string }> {
  state = { value: this.props.value };
  private sheet = React.createRef<SheetHandle>();

  private confirm = () => this.sheet.current?.close(() => this.props.close(this.state.value));

  render() {
    const { input, close } = this.props;
    const options = input.options ?? [];
    const chosen = options.findIndex(({ id }) => String(id) === this.state.value);
    return (
      <Sheet ref={this.sheet} onClosed={() => close()} themes={themes}>
        <StatusBarLook of="data_source_modal" />
        <Sheet.Title style={themed(['content_modal,title_text', 'data_source_modal,title_text'])}>
          {input.name}
        </Sheet.Title>
        <CentredRow role="radiogroup" aria-label={input.name} chosen={chosen} contentContainerStyle={styles.options}>
          {options.map(({ id, name }, position) => (
            <Option
              key={id}
              name={name}
              isChosen={position === chosen}
              isFirst={position === 0}
              isLast={position === options.length - 1}
              onPress={() => this.setState({ value: String(id) })}
            />
          ))}
        </CentredRow>
        <View style={themed('qr_landing_modal,button,container', styles.buttons)}>
          <Button title="Confirm" onPress={this.confirm} />
          <Touchable
            onPress={() => this.sheet.current?.close()}
            style={themed('qr_landing_modal,button,remove_container', styles.cancel)}
          >
            <Text style={themed('qr_landing_modal,button,remove_text', styles.cancelText)}>Cancel</Text>
          </Touchable>
        </View>
      </Sheet>
    );
  }
}

type OptionProps = { name: string; isChosen: boolean; isFirst: boolean; isLast: boolean; onPress: () => void };

const item = 'form_input,data_source,item';

const Option = ({ name, isChosen, isFirst, isLast, onPress }: OptionProps) => (
  <Touchable
    role="radio"
    state={{ checked: isChosen }}
    disabled={isChosen}
    onPress={onPress}
    style={[
      themed(`${item},container`, styles.option),
      isFirst && themed(`${item},container_first_item`, styles.first),
      isLast && themed(`${item},container_last_item`, styles.last),
      isChosen && themed(`${item},container_selected`, styles.chosen),
    ]}
  >
    <Text style={[themed(`${item},text`, styles.name), isChosen && themed(`${item},text_selected`, styles.chosenName)]}>
      {name}
    </Text>
  </Touchable>
);

const themes = {
  handle: ['content_modal,drag_icon'],
  panel: ['content_modal,content_container_modal', 'data_source_modal,container'],
};

const styles = StyleSheet.create({
  options: { flexGrow: 1, justifyContent: 'center', paddingVertical: space.huge },
  option: {
    minWidth: 60,
    height: 60,
    marginHorizontal: space.tiny,
    paddingHorizontal: space.large,
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.tint,
  },
  first: { marginLeft: space.wide },
  last: { marginRight: space.wide },
  chosen: { backgroundColor: colours.ink },
  name: type.body,
  chosenName: { ...type.strong, color: colours.paper },
  buttons: { ...column, ...buttonRoom, paddingBottom: space.small + homeBarHeight },
  cancel: { minHeight: touchSize, marginTop: space.small, alignItems: 'center', justifyContent: 'center' },
  cancelText: type.label,
});
