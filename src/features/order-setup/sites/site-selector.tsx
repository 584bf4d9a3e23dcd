import { useState } from 'react';
import { selectedSite } from '@/core/catalogue/site';
import type { SceneProps } from '@/core/navigation/scenes';
import { configured } from '@/core/theme';
import { ModalContainer } from '@/ui/sheet';
import { StoreSelectorMapView } from './store-selector-map-view';
import { StoreSelectorModal } from './store-selector-modal';

/** Asks for a site, on a map or from a list as the brand likes. It stores nothing. */
export function SiteSelector(props: SceneProps<'siteSelector'>) {
  const [current] = useState(selectedSite);
  if (props.asList || configured<string>('store_selector_view', '') !== 'map')
    return <StoreSelectorModal selectedSite={current} {...props} />;
  return (
    <ModalContainer label="Our Stores" onClose={() => props.close()}>
      <StoreSelectorMapView selectedSite={current} onChangeSite={props.close} besideCloseButton />
    </ModalContainer>
  );
}
