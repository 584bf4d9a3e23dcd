import { useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { plainText } from '@/core/model/character-references';
import { findById } from '@/core/model/id';
import type { Product } from '@/core/model/menu';
import { includedPrice } from '@/core/model/promotion';
import { navigation } from '@/core/navigation';
import type { SceneProps } from '@/core/navigation/scenes';
import { asPromotional } from '@/core/promotions/offered-products';
import type { AppState } from '@/core/state/app-state';
import { inKiosk } from '@/core/state/in-kiosk';
import { configured, isExactlyTrue, themed } from '@/core/theme';
import { LightBox } from '@/ui/light-box';
import { PicturedBody } from '@/ui/pictured-body';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { GroupRow } from './group-row';
import { groupRows } from './members';

/** The members of a product group, to choose one. It is laid while the store's `productGroupModal` asks. */
export function ProductGroupModal({ group, data, close }: SceneProps<'productGroup'>) {
  const menu = useSelector((state: AppState) => state.menu);
  const siteId = useSelector((state: AppState) => state.selectedStore);
  const sheet = useRef<SheetHandle>(null);
  const [enlarged, setEnlarged] = useState<string | null>(null);
  const rows = useMemo(() => groupRows(group, data, menu, siteId), [group, data, menu, siteId]);

  const choose = (product: Product) => {
    if (sheet.current?.closing) return;
    const { products, upsellProducts, comboPrices, isPunchcardItem, categoryID, ...terms } = data;
    navigation.open('customiseItem', {
      ...terms,
      surcharge: includedPrice(comboPrices?.[product.id]),
      product: terms.promotion_id === undefined ? product : asPromotional(product),
      imageUri: product.image || null,
    });
    sheet.current?.close();
  };

  return (
    <>
      <Sheet ref={sheet} onClosed={close} avoidKeyboard={false} label={plainText(group.name)} themes={themes}>
        <PicturedBody
          family="product_group_modal"
          caption={findById(menu, group.category_id)?.name}
          name={group.name}
          description={group.description}
          image={group.image}
          parallax={
            configured<unknown>(
              'product_group,enable_image_parallax',
              isExactlyTrue('product,enable_image_parallax'),
            ) === true
          }
          narrow={!inKiosk()}
          onEnlarge={setEnlarged}
        >
          <View style={themed('product_group_modal,items,container', styles.rows)}>
            {rows.map((product, at) => (
              <GroupRow
                // A product may be listed in two categories, and then stands here twice.
                key={`${at}:${product.id}`}
                product={product}
                comboPrice={data.comboPrices?.[product.id]}
                isFirst={at === 0}
                isLast={at === rows.length - 1}
                onPress={choose}
              />
            ))}
          </View>
        </PicturedBody>
      </Sheet>
      {enlarged && <LightBox image={enlarged} onClose={() => setEnlarged(null)} />}
    </>
  );
}

const themes = {
  handle: ['content_modal,drag_icon'],
  panel: ['content_modal,content_container_modal', 'product_group_modal,container'],
};

const styles = StyleSheet.create({
  rows: { paddingHorizontal: 20, paddingBottom: 40 },
});
