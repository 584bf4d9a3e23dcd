import { useRef, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { saveFavourite } from '@/core/catalogue/favourite';
import type { Product } from '@/core/model/menu';
import type { AppState } from '@/core/state/app-state';
import { themed, themeImage } from '@/core/theme';
import { haptic } from '@/ui/haptic';
import { Icon } from '@/ui/icon';
import { colours } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Picture } from '@/ui/picture';
import { isNotchedPhone } from '@/ui/screen-edges';
import { Touchable } from '@/ui/touchable';

/** Where the controls in a sheet's upper corners stand. */
export const cornerTop = isNotchedPhone ? 60 : Platform.select({ ios: 35, default: 15 });

/** The heart of a customer who is signed in. It follows the tap at once, and then what the backend accepted. */
export function Favourite({ product, onSaved }: { product: Product; onSaved: () => void }) {
  const isSignedIn = useSelector(({ user }: AppState) => Boolean(user));
  const [favourited, setFavourited] = useState(product.favourite === true);
  const requests = useRef({ underWay: 0, accepted: favourited }).current;
  if (!isSignedIn) return null;

  const press = async () => {
    const wanted = !favourited;
    setFavourited(wanted);
    haptic(wanted ? 'notificationSuccess' : 'impactLight');
    requests.underWay += 1;
    if (await saveFavourite(product.id, wanted)) {
      requests.accepted = wanted;
      if (wanted) onSaved();
    }
    requests.underWay -= 1;
    if (requests.underWay === 0) setFavourited(requests.accepted);
  };

  const picture = themeImage(favourited ? 'favourite_icon_selected' : 'favourite_icon');
  const heart = picture ? (
    <Picture
      source={picture}
      contentFit="contain"
      style={themed('product_modal,favourite_button,image,image', styles.heart)}
    />
  ) : (
    <Icon name="heart" size={20} weight={favourited ? 'solid' : 'regular'} color={colours.ink} />
  );
  return (
    <View style={themed('product_modal,favourite_button,container', styles.place)}>
      <Touchable
        role="switch"
        label="Favourite"
        state={{ checked: favourited }}
        hitSlop={20}
        onPress={press}
        style={themed('product_modal,favourite_button,image,container', styles.button)}
      >
        {favourited ? (
          <Motion movement="zoomIn" duration={600}>
            {heart}
          </Motion>
        ) : (
          heart
        )}
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', top: cornerTop, right: 25 },
  button: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center' },
  heart: { width: 22, height: 19.5 },
});
