/*
 * Shows the company's referral program with the customer's code, and shares an invitation
 * containing that code. The connector picks the program and the code out of the app state, and the
 * page draws them without state of its own. Pressing the button builds the message from the
 * program's text and the code, then passes it to the platform's share dialog.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { invitation } from '@/core/account/invitation';
import type { SceneProps } from '@/core/navigation/scenes';
import type { AppState } from '@/core/state/app-state';
import { themeLink } from '@/core/theme/links';
import { dialogs } from '@/platform/dialogs';
import { Button } from '@/ui/button';
import { buttonRoom, colours, column, radius, space, touchSize, type } from '@/ui/look';
import { PanelPage } from '@/ui/page';
import { Picture } from '@/ui/picture';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { homeBarHeight } from '@/ui/screen-edges';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

/**
 * A customer whose record has no code gets the same fallback as a guest, so the page has one case
 * to handle instead of two. `program` is undefined without a company, which is why it is read with
 * `?.` further down.
 */
const connector = connect(({ company, user }: AppState) => ({
  program: company?.referral_program,
  referralCode: user ? (user.referral_code ?? '') : '',
}));

/** The brand's reward for bringing a friend, and the customer's code for it. */
function Referral({ program, referralCode, close }: ConnectedProps<typeof connector> & SceneProps<'referFriends'>) {
  // Asked for at each drawing; without a link the whole terms line is left out.
  const openTerms = themeLink('referral_terms');
  const shareCode = () => {
    // A program without a share text gives nothing to send, so the press ends here. The check also
    // lets TypeScript treat `program` as present in the lines below.
    if (!program?.share_message) return;
    // The press doesn't wait for the share dialog. If sharing is rejected, the error's own message
    // is shown in an alert, and the rejection doesn't go unhandled.
    dialogs
      .share({ message: invitation(program.share_message, referralCode), title: '$15 credit is yours!' })
      .catch(({ message }: Error) => dialogs.alert(message));
  };
  // The button stays disabled while there is no code to put into the invitation. The code itself
  // is selectable, so it can also be copied by hand without the share dialog.
  return (
    <PanelPage title="Refer a friend" onBack={close}>
      <ScrollView showsVerticalScrollIndicator={false} style={styles.body} contentContainerStyle={styles.content}>
        <View style={styles.offer}>
          <Picture uri={program?.image} contentFit="contain" style={styles.picture} />
          <Text style={styles.name}>{program?.name}</Text>
          <Text style={styles.description}>{program?.description}</Text>
          <Text style={styles.label}>YOUR REFERRAL CODE</Text>
          <View style={styles.box}>
            <Text selectable style={type.title}>
              {referralCode}
            </Text>
          </View>
        </View>
        <Button title="Invite Friends" disabled={!referralCode} onPress={shareCode} />
        {openTerms && (
          <Touchable role="link" onPress={openTerms} style={styles.terms}>
            <Text style={styles.termsText}>View Terms & Conditions</Text>
          </Touchable>
        )}
      </ScrollView>
    </PanelPage>
  );
}

export const ReferFriends = connector(Referral);

/**
 * In `content` the paddings come after the two spreads, so they win over any padding those bring.
 * The bottom one adds `homeBarHeight`, so the last line can be scrolled clear of the bar at the
 * lower screen edge.
 */
const styles = StyleSheet.create({
  body: { borderTopWidth: 1, borderTopColor: colours.tint },
  content: { ...column, ...buttonRoom, paddingTop: space.huge, paddingBottom: space.wide + homeBarHeight },
  offer: { gap: space.small, marginBottom: space.wide, paddingHorizontal: 20 },
  picture: { alignSelf: 'center', width: 92, height: 92, marginBottom: space.small },
  name: { ...type.heading, textAlign: 'center' },
  description: { ...type.detail, textAlign: 'center' },
  label: { ...type.caption, marginTop: space.wide, textAlign: 'center', letterSpacing: 1 },
  box: {
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colours.line,
    borderRadius: radius.medium,
    backgroundColor: colours.paper,
  },
  terms: { alignSelf: 'center', minHeight: touchSize, justifyContent: 'center', marginTop: space.small },
  termsText: { ...type.label, textDecorationLine: 'underline' },
});
