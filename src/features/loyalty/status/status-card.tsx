/*
 * Draws a loyalty level as a membership card: a gradient from left to right, the level's hat over
 * its picture, and the member's name and number at the foot. Whether a customer is passed decides
 * two things at once, that text and whether the hat falls in. The sand colour lies beneath the
 * gradient and also fills in where the level has no stops of its own.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import type { Customer } from '@/core/model/customer';
import type { StatusLevel } from '@/core/model/loyalty';
import { themed } from '@/core/theme';
import { useLevel } from '@/features/loyalty/level-look';
import { fonts } from '@/ui/fonts';
import { colours, column, radius, space } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { Text } from '@/ui/text';
import { sand } from './benefits';
import { colourKey, gradientOf } from './level-colours';
import { LevelFigure } from './level-figure';

const memberLine = ({ first_name = '', last_name = '', member_number = '' }: Customer) =>
  `${first_name} ${last_name}\nMember no. ${member_number}`;

/** A level as a membership card. `member`: the customer, where it is theirs. */
export function StatusCard({ level, member }: { level: StatusLevel; member?: Customer }) {
  const { withLevel } = useLevel();
  // With a member the delay is 0, which LevelFigure still takes as a delay because it compares
  // with undefined, so the hat drops at once. Without a member it is undefined, and the hat simply
  // stands there.
  return (
    <View style={styles.card}>
      <LinearGradient {...gradientOf(level, sand)} start={[0, 0.5]} end={[1, 0.5]} style={styles.fill} />
      <LevelFigure
        colourKey={colourKey((id) => id === level.id)}
        name={level.name}
        size={250}
        dropsAfter={member && 0}
        style={styles.figure}
        animationStyle={themed(withLevel('status_unlocked,status,image,animation'))}
      >
        <Picture
          uri={level.image}
          contentFit="contain"
          style={themed('status_unlocked,status,image,container', styles.picture)}
        />
      </LevelFigure>
      <Text style={[styles.member, { color: level.color }]}>{member && memberLine(member)}</Text>
    </View>
  );
}

/**
 * The member text keeps a height of 30, two lines of 15, so a card without a member leaves the
 * same room.
 */
const styles = StyleSheet.create({
  card: {
    ...column,
    maxWidth: 460,
    borderRadius: radius.large,
    backgroundColor: sand,
    shadowColor: colours.shadow,
    shadowOffset: { width: 0, height: 8 },
    shadowOpacity: 0.25,
    shadowRadius: 12,
    elevation: 6,
  },
  fill: { ...StyleSheet.absoluteFill, borderRadius: radius.large },
  figure: { marginTop: -20 },
  picture: { position: 'absolute', top: 121, width: 112, height: 112 },
  member: {
    minHeight: 30,
    marginTop: -space.medium,
    margin: space.large,
    fontFamily: fonts.bold,
    fontSize: 11,
    lineHeight: 15,
    letterSpacing: 0.5,
    textTransform: 'uppercase',
  },
});
