import { themed, themeImage } from '@/core/theme';
import { Empty } from '@/ui/form';

const look = (part: string) => `order_history,empty,${part}`;

export const NoOrders = () => (
  <Empty
    icon="receipt"
    pulsing
    picture={themeImage('empty_cart_image')}
    title="No orders yet"
    text="Place an order with us and it will show up here for reordering."
    style={themed(look('container'))}
    styles={{
      iconBox: themed(['checkout,empty_cart,icon,container', look('icon,container')]),
      picture: themed(look('image')),
      title: themed(look('title_text')),
      text: themed(look('body_text')),
    }}
  />
);
