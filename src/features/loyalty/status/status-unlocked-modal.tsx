/*
 * Fills a loyalty sheet with a newly reached level: its hat falls in over the level's picture,
 * then come a title, a message and the level's benefits as separate small cards. The level's name,
 * picture and benefits come from the scene's props, but the hat's colour goes by the customer's
 * status in the store.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { statusOf } from '@/core/model/customer';
import { sameId } from '@/core/model/id';
import type { SceneProps } from '@/core/navigation/scenes';
import { store } from '@/core/state/store';
import { themed } from '@/core/theme';
import { useLevel } from '@/features/loyalty/level-look';
import { LoyaltySheet } from '@/features/loyalty/loyalty-sheet';
import { radius, space, type } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { isNotchedPhone } from '@/ui/screen-edges';
import { Sheet } from '@/ui/sheet';
import { BenefitRow, sand } from './benefits';
import { colourKey } from './level-colours';
import { LevelFigure } from './level-figure';

/** Celebrates the level that the customer has climbed to. */
export function StatusUnlockedModal({ statusLevel: level, close }: SceneProps<'statusUnlockedModal'>) {
  // Worked out once, when the modal mounts. A later change of the customer in the store leaves the
  // hat as it is, instead of recolouring it while the sheet is open.
  const [key] = useState(() => colourKey((id) => sameId(id, statusOf(store.getState().user))));
  const { withLevel } = useLevel();
  const look = (part: string) => withLevel(`status_unlocked,status,image,${part}`);

  return (
    <LoyaltySheet onClosed={() => close()}>
      <LevelFigure
        colourKey={key}
        name={level.name}
        size={170}
        dropsAfter={200}
        style={themed(look('container'), styles.figure)}
        animationStyle={themed(look('animation'))}
      >
        <Picture uri={level.image} contentFit="contain" style={themed(look('image'), styles.picture)} />
      </LevelFigure>
      <Sheet.Title style={styles.title}>{`You've unlocked\n${level.name} Status!`}</Sheet.Title>
      <Sheet.Message style={styles.message}>Enjoy your new superpowers.</Sheet.Message>
      <View style={styles.benefits}>
        {level.benefits?.map((benefit) => (
          <BenefitRow key={benefit.id} benefit={benefit} style={styles.card} pictureStyle={styles.round} />
        ))}
      </View>
    </LoyaltySheet>
  );
}

/**
 * The level's picture is hidden by default. The title is pulled up by 40 over the figure's lower
 * part and lets touches through, so that the hat beneath it still answers a tap there.
 */
const styles = StyleSheet.create({
  figure: { marginTop: space.small },
  picture: { display: 'none', position: 'absolute', top: 84, width: 56, height: 48 },
  title: { ...type.title, marginTop: -40, pointerEvents: 'none' },
  message: { ...type.body, marginTop: space.small, marginBottom: space.huge },
  benefits: { gap: space.small, paddingBottom: isNotchedPhone ? 32 : 12 },
  card: { padding: space.medium, borderRadius: radius.small, backgroundColor: sand },
  round: { width: 48, height: 48, borderRadius: 24, backgroundColor: '#DCD2C2' },
});
