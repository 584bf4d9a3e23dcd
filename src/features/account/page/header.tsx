import { Keyboard, StyleSheet, View, type ViewStyle } from 'react-native';
import { creditOf, pointsOf, type SignedInCustomer } from '@/core/model/customer';
import type { StatusLevel } from '@/core/model/loyalty';
import type { Site } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { themed } from '@/core/theme';
import { priceText } from '@/core/theme/price-text';
import { iconWeight } from '@/features/account/icon-weight';
import { Icon } from '@/ui/icon';
import { colours, column, isShown, radius, rowTexts, space, type, wrappingRow } from '@/ui/look';
import { Photo } from '@/ui/photo';
import { Picture } from '@/ui/picture';
import { isNotchedPhone } from '@/ui/screen-edges';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { byStatus } from './by-status';

type Props = { user: SignedInCustomer; status?: StatusLevel; site: Site; signIn: () => void; leave?: () => void };

/** The place of the arrow, and of the cross that lies over it. */
export const corner: ViewStyle = {
  position: 'absolute',
  top: isNotchedPhone ? 60 : 35,
  left: 25,
  width: 36,
  height: 36,
  alignItems: 'center',
  justifyContent: 'center',
  borderRadius: radius.round,
};

const arrowStyle = () => themed('account_modal,back_button,container', corner);

export const hidesArrow = () => !isShown(arrowStyle());

/** Who the customer is, and what they have. */
export function Header({ user, status, site, signIn, leave }: Props) {
  const photo = user ? user.photo : null;
  const name = user ? user.first_name && `${user.first_name} ${user.last_name ?? ''}` : 'Join us';
  return (
    <View style={themed('account_modal,header,container', styles.header)}>
      <Touchable label="Back" hitSlop={20} onPress={leave ?? Keyboard.dismiss} style={arrowStyle()}>
        <Icon name="angle-down" weight={iconWeight()} style={themed('account_modal,back_button,icon', styles.arrow)} />
      </Touchable>
      <View style={styles.column}>
        {photo ? <Photo uri={photo} icon="user" style={themed('account_modal,user,image', styles.photo)} /> : null}
        {name ? (
          <Text role="heading" style={themed(byStatus('user,name_text', user), styles.name)}>
            {name}
          </Text>
        ) : null}
        {!user && (
          <Touchable onPress={signIn} style={themed('account_modal,signin_button,container', styles.signIn)}>
            <Text style={themed('account_modal,signin_button,text', type.label)}>CREATE ACCOUNT OR SIGN IN</Text>
          </Touchable>
        )}
        {status && <StatusCard user={user} status={status} />}
        <Balance user={user} hasPoints={Boolean(site.loyalty?.some(({ type }) => type === 'points'))} />
      </View>
    </View>
  );
}

const StatusCard = ({ user, status }: { user: SignedInCustomer; status: StatusLevel }) => (
  <View style={themed('account_modal,status,outer_container')}>
    <Touchable
      onPress={() => navigation.open('statusLevels')}
      style={themed('account_modal,status,container', styles.card)}
    >
      <View style={themed(byStatus('status,image,container', user), styles.badge)}>
        <Picture
          uri={status.image}
          contentFit="contain"
          style={themed(byStatus('status,image,image', user), styles.badgePicture)}
        />
      </View>
      <View style={styles.cardTexts}>
        <Text style={themed('account_modal,status,text', type.caption)}>Status</Text>
        <Text style={themed('account_modal,status,member_type_text', type.heading)}>{`${status.name} member`}</Text>
        <Text style={themed('account_modal,status,benefits_text', styles.benefits)}>View Benefits</Text>
      </View>
      <Icon name="angle-right" size={20} color={colours.inkSoft} />
    </Touchable>
  </View>
);

function Balance({ user, hasPoints }: { user: SignedInCustomer; hasPoints: boolean }) {
  const credit = creditOf(user);
  if (!hasPoints && credit === 0) return null;
  return (
    <View style={themed('account_modal,user,credits_container', styles.balance)}>
      {hasPoints && <Figure of="points" value={pointsOf(user)} label={credit > 0 ? ' Points' : ' Loyalty Points'} />}
      {hasPoints && credit > 0 && <View style={themed('account_modal,user,border', styles.between)} />}
      {credit > 0 && <Figure of="credits" value={priceText(credit)} label=" Credit" />}
    </View>
  );
}

const Figure = ({ of, value, label }: { of: 'points' | 'credits'; value: string | number; label: string }) => (
  <Text style={styles.figure}>
    <Text style={themed(`account_modal,user,${of}_text_bold`, styles.value)}>{value}</Text>
    <Text style={themed(`account_modal,user,${of}_text`, styles.label)}>{label}</Text>
  </Text>
);

const styles = StyleSheet.create({
  header: { paddingTop: isNotchedPhone ? 103 : 83, paddingBottom: space.wide },
  column: { ...column, gap: space.large, paddingHorizontal: 25 },
  arrow: { fontSize: 24, color: colours.paper },
  photo: { alignSelf: 'center', width: 80, height: 80, borderRadius: 20 },
  name: { ...type.display, textAlign: 'center', color: colours.paper },
  signIn: {
    minHeight: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colours.paper,
  },
  card: {
    ...wrappingRow,
    gap: space.large,
    padding: space.medium,
    borderRadius: radius.large,
    backgroundColor: colours.paper,
  },
  badge: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: radius.round,
    backgroundColor: colours.tint,
  },
  badgePicture: { width: 44, height: 44 },
  cardTexts: rowTexts,
  benefits: { ...type.detail, color: colours.ink, textDecorationLine: 'underline' },
  balance: { flexDirection: 'row', alignItems: 'center' },
  between: { width: 1, height: 20, backgroundColor: colours.paper, opacity: 0.5 },
  figure: { flex: 1, textAlign: 'center' },
  value: { ...type.heading, color: colours.paper },
  label: { ...type.body, color: colours.paper },
});
