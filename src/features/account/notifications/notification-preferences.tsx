import { useEffect, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { withLoader } from '@/core/navigation/loader';
import type { SceneProps } from '@/core/navigation/scenes';
import { changeCustomer } from '@/core/session/customer';
import type { AppState } from '@/core/state/app-state';
import { configured, themed } from '@/core/theme';
import { Divider } from '@/features/account/divider';
import { iconWeight } from '@/features/account/icon-weight';
import { appState } from '@/platform/app-state';
import { device } from '@/platform/device';
import { links } from '@/platform/links';
import { push } from '@/platform/push';
import { Switch } from '@/ui/form';
import { Icon } from '@/ui/icon';
import { colours, column, space, type } from '@/ui/look';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { NotificationsPage } from './page';

const connector = connect(({ user }: AppState) => ({
  isGuest: !user,
  emailPermission: user ? Boolean(user.allows_marketing) : false,
}));

type Props = ConnectedProps<typeof connector> & SceneProps<'notificationPreferences'>;

/** What the customer wants to hear about. Both switches show what holds, not what was asked for. */
function Preferences({ isGuest, emailPermission, close }: Props) {
  const updateEmailPreference = () =>
    void withLoader(() => changeCustomer({ allows_marketing: !emailPermission }), { transparent: true });
  return (
    <NotificationsPage title="Notifications" backTheme="rewards_hub,back_button,image,container" onBack={close}>
      <View style={styles.rows}>
        {Platform.OS === 'ios' && (
          <>
            <PushRow />
            <Divider of="notifications" />
          </>
        )}
        <Row
          title="Email notifications"
          description={`Send me updates from ${device.appName} with fresh news and promos`}
          on={emailPermission}
          onPress={isGuest ? undefined : updateEmailPreference}
        />
      </View>
    </NotificationsPage>
  );
}

export const NotificationPreferences = connector(Preferences);

/** The permission is the system's: it is changed in the settings, and read again when the customer comes back. */
function PushRow() {
  const [notificationPermission, setPermission] = useState(false);
  useEffect(() => {
    const checkPermissions = () => push.hasPermission().then(setPermission, () => setPermission(false));
    void checkPermissions();
    return appState.subscribe((state) => state === 'active' && checkPermissions());
  }, []);
  return (
    <Row
      title="Push notifications (recommended)"
      description="Get order status notifications, updates related to your account, and exclusive promos"
      look="notifications,preferences,button,container"
      on={notificationPermission}
      onPress={() => links.openSettings().catch(() => console.warn('cannot open settings'))}
    />
  );
}

type RowProps = { title: string; description: string; look?: string; on: boolean; onPress?: () => void };

const key = (name: string) => `account_modal,button,${name}`;

const Row = ({ title, description, look, on, onPress }: RowProps) => (
  <Touchable
    role="switch"
    state={{ checked: on }}
    disabled={!onPress}
    onPress={onPress}
    style={[themed(key('notifications_container'), styles.row), themed(look ?? [])]}
  >
    <View style={themed([key('inner_container'), 'notifications,button,inner_container'], styles.inner)}>
      <Icon name="bell" weight={iconWeight()} style={themed(key('icon'), styles.icon)} />
      <View style={styles.texts}>
        <Text style={themed([key('notifications_text'), 'notifications,preferences,title_text'], type.strong)}>
          {title}
        </Text>
        <Text style={themed([key('description_text'), 'notifications,preferences,description_text'], type.detail)}>
          {description}
        </Text>
      </View>
    </View>
    <View style={themed(key('switch_container'))}>
      <Switch
        on={on}
        disabled={!onPress}
        offColor="#767577"
        onColor={configured('account_modal,switch_color', '#777777')}
      />
    </View>
  </Touchable>
);

const styles = StyleSheet.create({
  rows: { ...column, paddingTop: space.small },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.large,
    paddingVertical: space.large,
    paddingHorizontal: 25,
    backgroundColor: colours.paper,
  },
  inner: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: space.large },
  icon: { fontSize: 20, color: colours.ink },
  texts: { flex: 1, gap: space.hair },
});
