import { type RefObject, useRef, useState } from 'react';
import { Platform, type ScrollView, StyleSheet, View } from 'react-native';
import { customerId } from '@/core/model/customer';
import { findById } from '@/core/model/id';
import { type Promotion, type Reward, rewardKind } from '@/core/model/promotion';
import { siteById } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import type { SceneProps } from '@/core/navigation/scenes';
import { promotionDisabled } from '@/core/offers/reasons-against';
import { takeStep } from '@/core/offers/take-step';
import type { PromotionContext } from '@/core/promotions/promotion-context';
import { store } from '@/core/state/store';
import { configured, isNotFalse, isTruthy, themed } from '@/core/theme';
import { notched } from '@/features/customise/theme-keys';
import { SuccessMark, Unlocked } from '@/features/promotions/outcome';
import { usePromotionContext } from '@/features/promotions/promotion-context';
import { Reveal, useReveal } from '@/features/promotions/reveal';
import { routePromotion } from '@/features/promotions/route-promotion';
import { useRedeem } from '@/features/promotions/use-redeem';
import { Header } from '@/ui/header';
import { colours, column, space, type } from '@/ui/look';
import { homeBarHeight, statusBarHeight } from '@/ui/screen-edges';
import { Sheet, type SheetHandle, type SheetProps } from '@/ui/sheet';
import { Text } from '@/ui/text';
import { CodeEntry, Filters, PointsBanner } from './blocks';
import { type Filter, filtersOf, holdsAt, listed, storeWarning } from './listed';
import { PromotionRow } from './promotion-row';

function firstFilter(): Filter {
  const { type } = store.getState().customerOrderOptions.orderType;
  return isNotFalse('promotions,use_filters') && (type === 'pickup' || type === 'delivery') ? type : 'all_promos';
}

/** The sheet, or at checkout the page, with the site's promotions and a field for a code. */
export function PromotionsModal({ renderNativeModal, close }: SceneProps<'promotions'>) {
  const sheet = useRef<SheetHandle>(null);
  const body = useRef<ScrollView>(null);
  const context = usePromotionContext();
  const [filter, setFilter] = useState(firstFilter);
  const { applyingCode, rewards, refused, apply, reset } = useRedeem();
  const openedFrom = renderNativeModal ? 'club' : 'list';
  const isPage = renderNativeModal ?? (navigation.isOpen('checkout') && isTruthy('promotions,use_native_modal'));
  const title = configured('promotions,title', 'Promotions');

  const route = (promotion: Promotion) => {
    if (sheet.current?.closing) return;
    sheet.current?.close();
    void routePromotion(promotion, 'list', openedFrom);
  };

  /** Continues after a code: if it unlocked a single promotion that can be used here, that one is started at once. */
  const goOn = ([reward, ...more]: Reward[]) => {
    const isOne = more.length === 0 && rewardKind(reward) === 'promotion' && holdsAt(reward, context.selectedStore);
    const promotion = isOne && findById(context.promotions, reward.id);
    if (promotion && !promotionDisabled(promotion, context)) route(promotion);
    else if (promotion && !isPage) sheet.current?.close();
    else reset();
  };

  const signIn = async () => {
    await takeStep({ to: 'sign-in' }, openedFrom);
    if (store.getState().user) reset();
  };

  return (
    <Sheet ref={sheet} label={title} busy={applyingCode && !isPage} onClosed={close} {...(isPage ? page : panel)}>
      {isPage && (
        <Header
          modal
          icon="times"
          title={title}
          titleStyle={styles.pageTitle}
          style={styles.pageHeader}
          onPress={() => sheet.current?.close()}
        />
      )}
      {rewards ? (
        <Accepted rewards={rewards} context={context} sheet={sheet} still={isPage} onContinue={() => goOn(rewards)} />
      ) : (
        <Sheet.Body ref={body} style={themed(scrollerThemes)} contentContainerStyle={styles.content}>
          {!isPage && <Sheet.Title style={themed('promotions_modal,title_text', styles.title)}>{title}</Sheet.Title>}
          {siteById(context.sites, context.selectedStore)?.accept_codes === true && (
            <CodeEntry
              key={customerId(context.user)}
              applyingCode={applyingCode}
              refused={refused}
              autoFocus={context.promotions.length === 0}
              onFocus={() => setTimeout(() => body.current?.scrollTo({ y: 0 }), 600)}
              onApply={(code) => void apply({ code })}
              onSignIn={signIn}
            />
          )}
          <PointsBanner context={context} />
          {isNotFalse('promotions,use_filters') && (
            <Filters filters={filtersOf(context)} chosen={filter} onChoose={setFilter} />
          )}
          <Rows promotions={listed(context, filter)} context={context} onPress={route} />
        </Sheet.Body>
      )}
    </Sheet>
  );
}

type RowsProps = { promotions: Promotion[]; context: PromotionContext; onPress: (promotion: Promotion) => void };

const Rows = ({ promotions, context, onPress }: RowsProps) => (
  <View style={themed('promotions_modal,list,container', styles.rows)}>
    {promotions.map((promotion, at) => (
      <PromotionRow
        key={promotion.id}
        promotion={promotion}
        context={context}
        isFirst={at === 0}
        isLast={at === promotions.length - 1}
        onPress={() => onPress(promotion)}
      />
    ))}
    {promotions.length === 0 && (
      <View style={themed('promotions_modal,list,empty,container', styles.empty)}>
        <Text style={themed('promotions_modal,list,empty,text', styles.note)}>You have no promotions to apply</Text>
      </View>
    )}
  </View>
);

type AcceptedProps = {
  rewards: Reward[];
  context: PromotionContext;
  sheet: RefObject<SheetHandle | null>;
  still: boolean;
  onContinue: () => void;
};

function Accepted({ rewards, context, sheet, still, onContinue }: AcceptedProps) {
  const warning = rewards.length === 1 && storeWarning(rewards[0], context);
  return (
    <Reveal
      isRevealed={useReveal(sheet)}
      still={still}
      sign={<SuccessMark family="promotions_modal" />}
      textStyle={themed('promotions_modal,unlocked_promotion,text_container')}
      button="Continue"
      onPress={onContinue}
    >
      <Unlocked rewards={rewards} />
      {warning && (
        <Text style={themed('promotions_modal,unlocked_promotion,warning_text', styles.note)}>{warning}</Text>
      )}
    </Reveal>
  );
}

const styles = StyleSheet.create({
  panel: { minHeight: 250 },
  page: { borderTopLeftRadius: 0, borderTopRightRadius: 0, backgroundColor: colours.ground },
  pageHeader: { height: 56 + (Platform.OS === 'android' ? 0 : statusBarHeight) },
  pageTitle: { textTransform: 'uppercase' },
  content: { ...column, paddingBottom: space.wide + homeBarHeight },
  title: { ...type.title, marginTop: space.huge },
  rows: { paddingHorizontal: 20 },
  empty: { paddingVertical: space.huge },
  note: { ...type.detail, textAlign: 'center' },
});

const scrollerThemes = [...notched('product_modal,scroll_container', '_iphonex'), 'promotions_modal,scroll_container'];

const panel: SheetProps = {
  styles: { panel: styles.panel },
  themes: { panel: ['content_modal,content_container_modal', 'product_modal,container', 'promotions_modal,container'] },
};

const page: SheetProps = {
  tall: true,
  maxHeight: 1,
  draggable: false,
  styles: { panel: styles.page },
  themes: { panel: ['container_bg'] },
};
