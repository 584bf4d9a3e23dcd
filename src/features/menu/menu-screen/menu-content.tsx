import { useCallback, useMemo, useRef } from 'react';
import { Animated, StatusBar, StyleSheet, View } from 'react-native';
import type { SiteAlert } from '@/core/model/company';
import { configured, isExactlyTrue, isTruthy, themed } from '@/core/theme';
import { signInSheets } from '@/features/menu/after-sign-in/sheets';
import { CartButton } from '@/features/menu/cart-button/cart-button';
import type { HalfHalfOffer } from '@/features/menu/category-block/half-half';
import { CategoryList } from '@/features/menu/category-list/category-list';
import { headerMotion } from '@/features/menu/category-list/header-motion';
import { ProductGroupModal } from '@/features/menu/product-group/product-group-modal';
import { TutorialOverlay } from '@/features/menu/tutorial/tutorial-overlay';
import { AccountButton, BackButton } from './corner-buttons';
import { categoryHeaderHeight, headerHeight, roomAbove } from './heights';
import { KioskBar } from './kiosk-bar';
import { MenuHeader } from './menu-header';
import { MenuSheets } from './open-sheets';
import { OrderBanner } from './order-banner';
import { places } from './places';
import { PromotionsStrip } from './promotions-strip';
import { chosenMainCategory, rowsToShow } from './rows';
import type { Shown } from './shown';
import { changeList, changeSheets, type LiveMenu, type OpenSheets } from './state';
import { FirstTabs, TabStrip } from './tab-strip';

type MenuContentProps = {
  shown: Shown;
  live: LiveMenu;
  alerts: SiteAlert[];
  /** Whether the customer sees the menu. */
  inView: boolean;
  showsPunchCards: boolean;
  openCheckout: () => void;
  refresh: () => void;
  /** Closes the menu where it is a sheet. */
  close?: () => void;
  showLastOrder?: () => void;
};

/** What the menu shows, whichever way it is presented; from bottom to top. */
export function MenuContent({
  shown,
  live,
  alerts,
  inView,
  showsPunchCards,
  openCheckout,
  refresh,
  close,
  showLastOrder,
}: MenuContentProps) {
  const { mainCategories, rows, site, company, user, isKiosk, order } = shown;
  const { list, sheets } = live.get();
  const categoryList = useRef<CategoryList>(null);
  const scrollY = useRef(new Animated.Value(0)).current;
  const flight = useRef(new Animated.Value(0)).current;

  const header = headerHeight();
  const tabs = categoryHeaderHeight();
  const tabsTop = header + list.promotionsHeight;
  const above = roomAbove(Boolean(close));
  const motion = useMemo(
    () =>
      headerMotion(scrollY, {
        headerHeight: header,
        categoryHeaderHeight: tabs,
        promotionsHeight: list.promotionsHeight,
      }),
    [scrollY, header, tabs, list.promotionsHeight],
  );

  // The list draws all its rows again for a new one of these.
  const listHead = useMemo(
    () => ({
      promotions: <PromotionsStrip live={live} />,
      onPromotionsHeight: (promotionsHeight: number) => changeList(live, { promotionsHeight }),
      openHalfHalf: (halfHalf: HalfHalfOffer) => changeSheets(live, { halfHalf }),
    }),
    [live],
  );
  const showCategory = useCallback((index: number) => categoryList.current?.showCategory(index), []);
  const { LoyaltyCounter, ReorderFromMenu, Upsells } = places;
  const orderAgain = useMemo(
    () => ReorderFromMenu && <ReorderFromMenu onPress={showLastOrder} />,
    [ReorderFromMenu, showLastOrder],
  );

  const chosen = chosenMainCategory(mainCategories, list.mainCategory);
  const categories = rowsToShow(rows, chosen);
  const hasTabs = isExactlyTrue('menu,enable_category_tabs') && categories.length > 0;
  // A kiosk has a bar in place of the cart's button.
  const tutorial = hasTabs && !shown.knowsTabs ? 'mainCategoryTabs' : !isKiosk && 'checkout_button';
  const open = (change: Partial<OpenSheets>) => () => changeSheets(live, change);

  return (
    <View style={[styles.screen, isKiosk && themed('container_bg')]}>
      {inView && (
        <StatusBar
          barStyle={configured('menu,status_bar,style', 'dark-content')}
          backgroundColor={configured('menu,status_bar,background', '#fff')}
        />
      )}
      {categories.length > 0 && (
        <CategoryList
          ref={categoryList}
          categories={categories}
          site={site}
          company={company}
          scrollY={scrollY}
          flight={flight}
          headerHeight={header}
          categoryHeaderHeight={tabs}
          loyaltyHeight={0}
          {...listHead}
          promotions={shown.hasPromotions ? listHead.promotions : undefined}
          orderAgain={orderAgain}
          hasActiveOrder={order !== undefined}
          onRefresh={isTruthy('menu,disable_scroll_to_update') ? undefined : refresh}
        />
      )}
      <MenuHeader
        site={site}
        motion={motion}
        headerHeight={header}
        categoryHeaderHeight={tabs}
        isKiosk={isKiosk}
        openOrderSetup={open({ orderType: { newOrder: false } })}
      />
      {hasTabs && (
        <TabStrip
          mainCategories={mainCategories}
          chosen={chosen}
          rows={categories}
          top={tabsTop}
          motion={motion}
          chooseMainCategory={(index) => {
            changeList(live, { mainCategory: mainCategories[index]?.id ?? null });
            categoryList.current?.showTop();
          }}
          showCategory={showCategory}
        />
      )}
      {LoyaltyCounter && showsPunchCards && (
        <LoyaltyCounter
          loyalty={site?.loyalty ?? []}
          top={tabsTop + tabs}
          translateY={motion.tabs}
          openSignUp={open({ signIn: { reason: 'LOYALTY' } })}
          onPress={(punchCard) => changeSheets(live, { punchCard })}
        />
      )}
      {isKiosk ? <KioskBar flight={flight} onPress={openCheckout} /> : <CartButton onPress={openCheckout} />}
      {order && !isTruthy('order_status,show_on_all_tabs') && <OrderBanner order={order} company={company} />}
      {(user ? places.AccountModal : signInSheets['sign-up']) && (
        <AccountButton user={user} onPress={open(user ? { account: true } : { signIn: { reason: 'PROFILE' } })} />
      )}
      {close && <BackButton onPress={close} />}
      <View pointerEvents="box-none" style={[StyleSheet.absoluteFill, { top: -above }]}>
        <MenuSheets live={live} sheets={sheets} company={company} alerts={alerts} isTab={!close && !isKiosk} />
        {isKiosk && <ProductGroupModal />}
        {Upsells && !isKiosk && <Upsells />}
        {tutorial && inView && !isTruthy('tutorial,hide_cart_button') && (
          <TutorialOverlay
            type={tutorial}
            above={above}
            tabs={<FirstTabs mainCategories={mainCategories} chosen={chosen} rows={categories} />}
            tabsTop={tabsTop}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
