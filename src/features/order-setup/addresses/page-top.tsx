/*
 * Gives the address pages a common heading with the account's status bar look; the caller supplies
 * the theme paths for title and back picture, and what going back does.
 */
import type { ThemeKeyPath } from '@/core/model/theme';
import { Heading } from '@/ui/page';
import { StatusBarLook } from '@/ui/status-bar';

type Props = { title: string; titleTheme: ThemeKeyPath; pictureTheme: ThemeKeyPath; onBack: () => void };

/** The title of a page about addresses, and the way back. */
export const PageTop = ({ title, titleTheme, pictureTheme, onBack }: Props) => (
  <>
    <StatusBarLook of="account" />
    <Heading
      title={title}
      themes={{ title: titleTheme, backHolder: 'product_modal,close_button,container', backPicture: pictureTheme }}
      onBack={onBack}
    />
  </>
);
