import React from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { cardsOf } from '@/core/model/customer';
import { readAmount } from '@/core/model/money';
import { navigation } from '@/core/navigation';
import type { SceneProps } from '@/core/navigation/scenes';
import type { AppState } from '@/core/state/app-state';
import { configured, themed, themeImage } from '@/core/theme';
import { priceText } from '@/core/theme/price-text';
import { Icon } from '@/ui/icon';
import { colours, column, space, type } from '@/ui/look';
import { PanelPage } from '@/ui/page';
import { Picture } from '@/ui/picture';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { homeBarHeight } from '@/ui/screen-edges';
import { Text } from '@/ui/text';
import { AddCardRow, AddRow, CardRow, rowStyles } from './rows';

const connector = connect(({ user }: AppState) => ({
  cards: cardsOf(user),
  credit: user ? readAmount(user.credit) : 0,
}));

type Props = ConnectedProps<typeof connector> & SceneProps<'paymentsAndCredits'>;

/** The account's page of cards, credit and codes. */
class PaymentsAndCreditsScreen extends React.Component<Props> {
  render() {
    const { cards, credit, close } = this.props;
    const message = configured<string | null>('credit_message', null);
    return (
      <PanelPage title="Payments & credit" themes={themes} onBack={close}>
        <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
          <View style={themed('payment_methods,border', styles.block)}>
            {cards.map((item) => (
              <CardRow
                key={item.id}
                kind="chevron"
                card={item}
                onPress={() => navigation.open('updateCard', { item })}
              />
            ))}
            <AddCardRow look="payment_methods,add_payment_method" />
          </View>
          <View style={themed('payment_methods,large_border', styles.divider)} />
          <View style={themed('payment_methods,border', styles.block)}>
            {credit > 0 && <CreditRow credit={credit} />}
            <AddRow title="Add a code" look="payment_methods,add_code" onPress={() => navigation.open('code')} />
            {message !== null && (
              <Text style={themed(['credit_message', 'payment_methods,credit_message,text'], type.detail)}>
                {message}
              </Text>
            )}
          </View>
        </ScrollView>
      </PanelPage>
    );
  }
}

export const PaymentsAndCredits = connector(PaymentsAndCreditsScreen);

function CreditRow({ credit }: { credit: number }) {
  const picture = themeImage('credit_icon');
  return (
    <View style={themed('payment_methods,available_credit,container', rowStyles.row)}>
      <View style={rowStyles.sign}>
        {picture ? (
          <Picture
            source={picture}
            contentFit="contain"
            style={themed('payment_methods,available_credit,image', styles.coin)}
          />
        ) : (
          <Icon name="badge-dollar" size={24} />
        )}
      </View>
      <View>
        <Text style={themed('payment_methods,available_credit,text', type.detail)}>Available credit</Text>
        <Text style={themed('payment_methods,credit,amount', type.strong)}>{priceText(credit)}</Text>
      </View>
    </View>
  );
}

const themes = {
  panel: ['payment_methods,container'],
  title: ['account_page,title_text', 'payments_and_credit,title_text', 'payment_methods,title'],
};

const styles = StyleSheet.create({
  content: { paddingBottom: space.wide + homeBarHeight },
  block: { ...column, paddingHorizontal: space.wide },
  divider: { height: space.small, marginVertical: space.small, backgroundColor: colours.tint },
  coin: { width: 28, height: 28 },
});
