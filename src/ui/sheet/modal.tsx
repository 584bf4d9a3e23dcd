import { StyleSheet, View } from 'react-native';
import { Header, type HeaderProps } from '@/ui/header';
import { isNotchedPhone } from '@/ui/screen-edges';
import { Sheet } from './sheet';

export type ModalProps = {
  /** Called once, after the sheet has closed. */
  closeModal: () => void;
  showHeader?: boolean;
  headerProps?: HeaderProps;
  children?: React.ReactNode;
};

/** A sheet for any content. */
export const Modal = ({ closeModal, showHeader = false, headerProps, children }: ModalProps) => (
  <Sheet onClosed={closeModal} closeButton label={headerProps?.title ?? 'Details'}>
    <View style={styles.body}>
      {showHeader && <Header modal hideBackButton style={styles.header} {...headerProps} />}
      {children}
    </View>
  </Sheet>
);

const styles = StyleSheet.create({
  body: { flexShrink: 1, paddingTop: isNotchedPhone ? 40 : 35 },
  // Its title stands in one line with the close button.
  header: { height: 40 },
});
