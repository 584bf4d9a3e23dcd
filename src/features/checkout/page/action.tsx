import { Button, type ButtonProps } from '@/ui/button';

/** A word on the page that can be pressed. */
export const Action = (props: ButtonProps) => <Button type="link" parent="checkout_action_button" {...props} />;
