import { ScrollView, StyleSheet } from 'react-native';
import { signInFirst } from '@/core/session/sign-in-first';
import { invitation } from '@/features/loyalty/prompt-sheets';
import { Button } from '@/ui/button';
import { CoinLottieAnimation } from '@/ui/coin';
import { column, space, type } from '@/ui/look';
import { Text } from '@/ui/text';

/** From a tab, all that an account lacks is asked for. */
export const signUp = () => void signInFirst(undefined, { absentCounts: 'all' });

/** What the tabs show a guest in place of the rewards. */
export const SignUpView = () => (
  <ScrollView contentContainerStyle={styles.view}>
    <CoinLottieAnimation size={360} styles={styles.coin} />
    <Text style={styles.words}>{invitation()}</Text>
    <Button title="Create account or sign in" onPress={signUp} />
  </ScrollView>
);

const styles = StyleSheet.create({
  view: { ...column, flexGrow: 1, justifyContent: 'flex-end', padding: space.medium, paddingBottom: space.huge },
  coin: { alignSelf: 'center', marginVertical: 'auto' },
  words: { ...type.heading, marginHorizontal: space.large, marginBottom: space.wide, textAlign: 'center' },
});
