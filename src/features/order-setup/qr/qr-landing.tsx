import React from 'react';
import { StyleSheet, View } from 'react-native';
import { Lifetime } from '@/core/lifetime/lifetime';
import { findById } from '@/core/model/id';
import { isDelivery, type OrderType, type OrderTypeDataValue } from '@/core/model/order-type';
import { type Site, siteById } from '@/core/model/site';
import type { SceneProps } from '@/core/navigation/scenes';
import { isFilled, typeDataOf } from '@/core/setup/order-type-data';
import { startTableOrder } from '@/core/setup/table-order';
import { setShowMenu } from '@/core/state/actions';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { configured, themed } from '@/core/theme';
import { TypeDataFields } from '@/features/order-setup/type-data';
import { FieldsBody } from '@/features/order-setup/type-data/fields-body';
import { Button } from '@/ui/button';
import { Icon, type IconWeight } from '@/ui/icon';
import { buttonRoom, colours, column, space, touchSize, type } from '@/ui/look';
import { useLowWindow } from '@/ui/low-window';
import { Photo } from '@/ui/photo';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { homeBarHeight, statusBarHeight } from '@/ui/screen-edges';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { StatusBarLook } from '@/ui/status-bar';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

const connector = connect(({ user, company }: AppState) => ({
  greeted: (user !== false && user.first_name) || 'there',
  brand: company?.name ?? '',
}));
type Props = ConnectedProps<typeof connector> & SceneProps<'qrLanding'>;

type State = { typeData: OrderTypeDataValue[]; started: boolean };

/** Milliseconds from "Start Order" to the menu, whatever is still under way by then. */
const startingTime = 2000;

/** Greets a customer who has scanned the code on their table, and starts their order there. */
class QRLandingSheet extends React.Component<Props, State> {
  private life = new Lifetime();
  private sheet = React.createRef<SheetHandle>();

  // Only a link whose site offers its order type leads here.
  private site = siteById(store.getState().sites, this.props.site_id) as Site;
  private orderType = findById(this.site.order_types, this.props.orderTypeId) as OrderType;

  state = { typeData: this.linkedData(), started: false };

  componentWillUnmount() {
    this.life.end();
  }

  /** What the code says of its table. */
  private linkedData() {
    const linked = typeDataOf(this.orderType).map((each) => ({
      ...each,
      value: findById(this.props.data, each.id)?.value ?? each.value,
    }));
    return typeDataOf(this.orderType, { [this.orderType.id]: linked });
  }

  private start = () => {
    this.setState({ started: true });
    void startTableOrder(this.site, this.orderType, this.state.typeData);
    this.life.after(startingTime, this.leave);
  };

  private leave = () => this.sheet.current?.close();

  private left = () => {
    this.props.close();
    if (this.state.started) store.dispatch(setShowMenu(true));
  };

  render() {
    const { greeted, brand, image, description } = this.props;
    const { typeData, started } = this.state;
    return (
      <Sheet ref={this.sheet} onClosed={this.left} tall maxHeight={1} styles={layers} themes={themes}>
        <StatusBarLook of="qr_landing_modal" />
        <FieldsBody contentContainerStyle={styles.body}>
          <Sheet.Title style={themed('qr_landing_modal,title_text', styles.title)}>{`Hey ${greeted}`}</Sheet.Title>
          <Text style={themed('qr_landing_modal,subtitle_text', styles.subtitle)}>{`Welcome to ${brand}`}</Text>
          <TablePicture uri={image} />
          <Description text={description} />
          <View
            pointerEvents={started ? 'none' : 'auto'}
            style={themed('qr_landing_modal,description,container', styles.fields)}
          >
            <TypeDataFields
              orderType={this.orderType}
              typeData={typeData}
              onChange={(typeData) => this.setState({ typeData })}
              onLanding
            />
          </View>
        </FieldsBody>
        <View style={themed('qr_landing_modal,button,container', styles.footer)}>
          <Button
            title="Start Order"
            // The landing asks for no address.
            disabled={isDelivery(this.orderType) || !isFilled(typeData)}
            loading={started}
            onPress={this.start}
          />
          <Touchable onPress={this.leave} style={themed('qr_landing_modal,button,remove_container', styles.cancel)}>
            <Text style={themed('qr_landing_modal,button,remove_text', type.label)}>Cancel</Text>
          </Touchable>
        </View>
        <Touchable
          label="Close"
          onPress={this.leave}
          style={themed('qr_landing_modal,back_button,container', styles.close)}
        >
          <Icon
            name="times"
            size={24}
            color={colours.ink}
            weight={configured<IconWeight>('qr_landing_modal,icon_type', 'regular')}
            style={themed('qr_landing_modal,back_button,icon')}
          />
        </Touchable>
      </Sheet>
    );
  }
}

export const QRLanding = connector(QRLandingSheet);

function TablePicture({ uri }: { uri: string }) {
  const isLow = useLowWindow();
  const style = themed('qr_landing_modal,image', styles.picture);
  if (isLow) return <View style={styles.noPicture} />;
  if (uri) return <Photo uri={uri} icon="utensils" style={style} />;
  return (
    <View style={style}>
      <Icon name="utensils" size={36} weight="light" color={colours.inkFaint} />
    </View>
  );
}

/** Each "[b]" turns bold on, or off again. */
function Description({ text }: { text: string }) {
  const pieces = text.split('[b]');
  if (pieces.length === 1) return <Text style={styles.description}>{text}</Text>;
  const bold = themed('qr_landing_modal,description,bold_text', styles.bold);
  const regular = themed('qr_landing_modal,description,regular_text');
  return (
    <Text style={themed('qr_landing_modal,description,text', styles.description)}>
      {pieces.map((piece, position) => (
        <Text key={position} style={position % 2 ? bold : regular}>
          {piece}
        </Text>
      ))}
    </Text>
  );
}

const styles = StyleSheet.create({
  panel: { borderTopLeftRadius: 0, borderTopRightRadius: 0, paddingTop: statusBarHeight },
  body: { ...column, flexGrow: 1, justifyContent: 'center', padding: space.wide },
  title: { ...type.display, marginTop: space.huge },
  subtitle: { ...type.heading, marginTop: space.tiny, textAlign: 'center', color: colours.inkSoft },
  picture: {
    width: 150,
    height: 150,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    marginVertical: space.huge,
    borderRadius: 15,
    backgroundColor: colours.tint,
  },
  noPicture: { height: space.large },
  description: { ...type.body, textAlign: 'center' },
  bold: { fontFamily: type.title.fontFamily },
  fields: { marginTop: space.wide },
  footer: { ...column, ...buttonRoom, paddingTop: space.medium, paddingBottom: homeBarHeight + space.medium },
  cancel: {
    minHeight: touchSize,
    alignSelf: 'center',
    justifyContent: 'center',
    marginTop: space.tiny,
    paddingHorizontal: space.huge,
  },
  close: {
    position: 'absolute',
    top: statusBarHeight + space.large,
    left: space.large,
    width: touchSize,
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
  },
});

const layers = { panel: styles.panel };
const themes = { panel: ['content_modal,content_container_modal', 'qr_landing_modal,container'] };
