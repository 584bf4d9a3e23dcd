export { AccountModal } from './drawer/account-modal';
export { NotificationPreferences } from './notifications/notification-preferences';
export { Notifications } from './notifications/notifications';
export { CustomerDetails } from './profile/customer-details';
export { ReferFriends } from './refer-friends';
export { Support } from './support/support';
export { SupportForm } from './support/support-form';
