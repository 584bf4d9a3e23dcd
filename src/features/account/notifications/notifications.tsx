import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { messageAge } from '@/core/account/message-age';
import { api } from '@/core/backend';
import type { InboxMessage, PushMessageData } from '@/core/model/message';
import type { SceneProps } from '@/core/navigation/scenes';
import { signedInId } from '@/core/session/customer';
import { store } from '@/core/state/store';
import { configured, isTruthy, themed, themeImage } from '@/core/theme';
import { Empty, List, useFetched } from '@/ui/form';
import { Icon } from '@/ui/icon';
import { colours, column, radius, rowTexts, space, type, wrappingRow } from '@/ui/look';
import { Notification } from '@/ui/messages/notification';
import { useScroll } from '@/ui/page';
import { Picture } from '@/ui/picture';
import { useNewTheme } from '@/ui/redraw';
import { homeBarHeight } from '@/ui/screen-edges';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { NotificationsPage } from './page';

async function fetchMessages() {
  const { company, selectedStore } = store.getState();
  if (!company) return 'REQUEST_FAILED';
  return api.fetchNotifications({
    company: company.id,
    site_id: selectedStore,
    customer_id: signedInId() ?? undefined,
  });
}

/** The messages that the brand has sent. */
export function Notifications({ close }: SceneProps<'notifications'>) {
  useNewTheme();
  const { items, retry } = useFetched<InboxMessage>(fetchMessages);
  const [selectedNotification, selectNotification] = useState<PushMessageData | null>(null);
  const scroll = useScroll();
  return (
    <>
      <NotificationsPage
        title="Notification history"
        backTheme="notifications,back_button,image,container"
        scroll={scroll}
        onBack={close}
      >
        <List
          items={items}
          onRetry={retry}
          empty={<NoMessages />}
          loadingColorKey="order_history,loading_color"
          renderItem={({ item }) => <MessageRow message={item} onPress={() => selectNotification(item.data)} />}
          ItemSeparatorComponent={Band}
          {...scroll.scrolling}
          contentContainerStyle={themed('notifications,scroll_container', styles.list)}
        />
      </NotificationsPage>
      {selectedNotification && <Notification data={selectedNotification} onClose={() => selectNotification(null)} />}
    </>
  );
}

const Band = () => <View style={styles.band} />;

const key = (name: string) => `notifications,notification,${name}`;

const MessageRow = ({
  message: { title, message, time, data },
  onPress,
}: {
  message: InboxMessage;
  onPress: () => void;
}) => (
  <Touchable onPress={onPress} style={themed(key('container'), styles.row)}>
    <View style={themed(key('image_container'), styles.box)}>
      {data?.message_image ? (
        <Picture uri={data.message_image} style={styles.picture} />
      ) : (
        <Icon name="comment-alt-lines" size={28} color={colours.inkSoft} />
      )}
    </View>
    <View style={styles.texts}>
      <View style={styles.firstLine}>
        <Text numberOfLines={2} style={themed(key('title_text'), styles.title)}>
          {title}
        </Text>
        <Text style={themed(key('time_text'), type.caption)}>{messageAge(time * 1000, Date.now())}</Text>
      </View>
      <Text numberOfLines={2} style={themed(key('message_text'), type.detail)}>
        {message}
      </Text>
    </View>
  </Touchable>
);

function NoMessages() {
  const own = (name: string, usual: string) =>
    isTruthy('notifications,empty_state') ? configured(`notifications,empty_state,${name}`, '') : usual;
  return (
    <Empty
      icon="receipt"
      pulsing
      picture={themeImage('empty_cart_image')}
      title={own('title', 'No notifications')}
      text={own('sub_title', 'There are currently no notifications to show')}
      style={themed('order_history,empty,container')}
      styles={{
        iconBox: themed('checkout,empty_cart,icon,container'),
        pictureBox: themed('order_history,empty,image,container'),
        picture: themed('order_history,empty,image,image'),
        title: themed('order_history,empty,title_text'),
        text: themed('order_history,empty,body_text'),
      }}
    />
  );
}

const styles = StyleSheet.create({
  list: { ...column, paddingTop: space.small, paddingBottom: homeBarHeight },
  band: { height: space.small },
  row: {
    ...wrappingRow,
    alignItems: 'flex-start',
    gap: space.large,
    padding: space.large,
    backgroundColor: colours.paper,
  },
  box: {
    width: 80,
    height: 80,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: radius.small,
    backgroundColor: colours.tint,
  },
  picture: { width: '100%', height: '100%' },
  texts: { ...rowTexts, gap: space.tiny },
  firstLine: { flexDirection: 'row', alignItems: 'baseline', gap: space.small },
  title: { ...type.strong, flex: 1 },
});
