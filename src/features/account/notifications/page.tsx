import type { ComponentProps, ReactNode } from 'react';
import { themed } from '@/core/theme';
import { FormScreen } from '@/ui/form';
import { PageHeader } from '@/ui/page';
import { StatusBarLook } from '@/ui/status-bar';

type Props = Pick<ComponentProps<typeof PageHeader>, 'title' | 'scroll' | 'onBack'> & {
  /** The style of the round way back. */
  backTheme: string;
  children: ReactNode;
};

/** What the inbox and the preferences have in common. */
export const NotificationsPage = ({ backTheme, children, ...header }: Props) => (
  <FormScreen style={themed('notifications,container')}>
    <StatusBarLook of="order_history" />
    <PageHeader
      {...header}
      of="notifications"
      themes={{
        header: 'notifications,border',
        title: ['account_page,title_text', 'notifications,title_text'],
        backHolder: 'notifications,back_button,container',
        back: backTheme,
        backPicture: 'notifications,back_button,image,image',
      }}
    />
    {children}
  </FormScreen>
);
