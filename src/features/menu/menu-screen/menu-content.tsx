import { useCallback, useMemo, useRef, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import type { Id } from '@/core/model/id';
import { punchCardsOf } from '@/core/promotions/punch-cards';
import { isExactlyTrue, isTruthy, themed } from '@/core/theme';
import { counterHeight, LoyaltyCounter } from '@/features/loyalty/punch-card/loyalty-counter';
import { CartButton } from '@/features/menu/cart-button/cart-button';
import { CategoryList } from '@/features/menu/category-list/category-list';
import { headerMotion } from '@/features/menu/category-list/header-motion';
import { TutorialOverlay } from '@/features/menu/tutorial/tutorial-overlay';
import { useCurrentOrder } from '@/features/orders/current-order';
import { PromotionsCarousel } from '@/features/promotions/carousel/promotions-carousel';
import { DealOnArrival } from '@/features/promotions/deal-on-arrival';
import { Upsells } from '@/features/promotions/upsells/upsells';
import { Failed } from '@/ui/form/faces';
import { useLowWindow } from '@/ui/low-window';
import { StatusBarLook } from '@/ui/status-bar';
import { AccountButton, BackButton } from './corner-buttons';
import { categoryHeaderHeight, headerHeight, roomAbove } from './heights';
import { KioskBar } from './kiosk-bar';
import { MenuHeader } from './menu-header';
import { OrderBanner } from './order-banner';
import { chosenMainCategory, rowsToShow } from './rows';
import type { Shown } from './shown';
import { FirstTabs, TabStrip } from './tab-strip';
import { openOrderSetup, signInAndOpenAccount } from './ways-on';

type MenuContentProps = {
  shown: Shown;
  /** Whether the customer sees the menu. */
  inView: boolean;
  openCheckout: () => void;
  refresh: () => void;
  /** Given where the menu couldn't be fetched. */
  retry?: () => void;
  /** Closes the menu where it is a sheet. */
  close?: () => void;
};

/** What the menu shows, whichever way it is presented, in the order in which it is read. */
export function MenuContent({ shown, inView, openCheckout, refresh, retry, close }: MenuContentProps) {
  const { mainCategories, rows, site, user, isKiosk } = shown;
  const currentOrder = useCurrentOrder();
  const order = shown.followsOrders ? currentOrder : undefined;
  const [mainCategory, setMainCategory] = useState<Id | null>(null);
  const [promotionsHeight, setPromotionsHeight] = useState(0);
  const categoryList = useRef<CategoryList>(null);
  const scrollY = useRef(new Animated.Value(0)).current;
  const flight = useRef(new Animated.Value(0)).current;

  // On a low window the dishes come first: the list begins below the promotions, and the punch card has no bar.
  const isLow = useLowWindow();
  const header = headerHeight();
  const tabs = categoryHeaderHeight();
  const tabsTop = header + promotionsHeight;
  const above = roomAbove(Boolean(close));
  const motion = useMemo(
    () =>
      headerMotion(scrollY, {
        headerHeight: header,
        categoryHeaderHeight: tabs,
        promotionsHeight,
      }),
    [scrollY, header, tabs, promotionsHeight],
  );

  const showCategory = useCallback((index: number) => categoryList.current?.showCategory(index), []);
  // The list draws all its rows again for a new one of these.
  const promotions = useMemo(() => <PromotionsCarousel />, []);

  const chosen = chosenMainCategory(mainCategories, mainCategory);
  const categories = rowsToShow(rows, chosen);
  const hasTabs = isExactlyTrue('menu,enable_category_tabs') && categories.length > 0;
  const punchCard = site && categories.length > 0 && !isLow ? punchCardsOf(site)[0] : undefined;
  // A kiosk has a bar in place of the cart's button.
  const tutorial = hasTabs && !shown.knowsTabs ? 'mainCategoryTabs' : !isKiosk && 'checkout_button';

  return (
    <View style={[styles.screen, isKiosk && themed('container_bg')]}>
      {inView && <StatusBarLook of="menu" />}
      <AccountButton user={user} onPress={signInAndOpenAccount} />
      {close && <BackButton onPress={close} />}
      <MenuHeader
        site={site}
        motion={motion}
        headerHeight={header}
        categoryHeaderHeight={tabs}
        isKiosk={isKiosk}
        openOrderSetup={() => void openOrderSetup()}
      />
      {!isKiosk && <CartButton onPress={openCheckout} />}
      {hasTabs && (
        <TabStrip
          mainCategories={mainCategories}
          chosen={chosen}
          rows={categories}
          top={tabsTop}
          motion={motion}
          chooseMainCategory={(index) => {
            setMainCategory(mainCategories[index]?.id ?? null);
            categoryList.current?.showTop();
          }}
          showCategory={showCategory}
        />
      )}
      {punchCard && <LoyaltyCounter card={punchCard} top={tabsTop + tabs} translateY={motion.tabs} />}
      <View style={styles.beneath}>
        {categories.length > 0 && (
          <CategoryList
            ref={categoryList}
            categories={categories}
            site={site}
            scrollY={scrollY}
            flight={flight}
            headerHeight={header}
            categoryHeaderHeight={tabs}
            loyaltyHeight={punchCard ? counterHeight : 0}
            onPromotionsHeight={setPromotionsHeight}
            promotions={shown.hasPromotions ? promotions : undefined}
            start={isLow ? promotionsHeight : 0}
            hasActiveOrder={order !== undefined}
            onRefresh={isTruthy('menu,disable_scroll_to_update') ? undefined : refresh}
          />
        )}
        {categories.length === 0 && retry && <Failed title={null} text="We couldn't load the menu." onRetry={retry} />}
      </View>
      {isKiosk && <KioskBar flight={flight} onPress={openCheckout} />}
      {order && !isTruthy('order_status,show_on_all_tabs') && <OrderBanner order={order} />}
      <View pointerEvents="box-none" style={[styles.above, { top: -above }]}>
        {!isKiosk && <Upsells isMenuShown={inView} />}
        {!isKiosk && <DealOnArrival isMenuShown={inView} />}
        {tutorial && inView && !isTruthy('tutorial,hide_cart_button') && (
          <TutorialOverlay
            type={tutorial}
            above={above}
            tabs={<FirstTabs mainCategories={mainCategories} chosen={chosen} rows={categories} />}
            tabsTop={isLow ? header : tabsTop}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  beneath: { flex: 1, zIndex: -1 },
  above: { ...StyleSheet.absoluteFill, zIndex: 2 },
});
