import { StyleSheet } from 'react-native';
import { firstPage, listedForms } from '@/core/account/support-form';
import { api } from '@/core/backend';
import { navigation } from '@/core/navigation';
import type { SceneProps } from '@/core/navigation/scenes';
import type { AppState } from '@/core/state/app-state';
import { themed } from '@/core/theme';
import { ChoiceRow, Empty, List, useFetched } from '@/ui/form';
import { column, space } from '@/ui/look';
import { PanelPage } from '@/ui/page';
import { type ConnectedProps, connect } from '@/ui/redraw';

const connector = connect(({ user, company, selectedStore }: AppState) => ({ user, company, selectedStore }));

/** The subjects about which a customer can write to the brand. */
function Subjects({ user, company, selectedStore, close }: ConnectedProps<typeof connector> & SceneProps<'support'>) {
  const { items, retry } = useFetched(company && (() => api.getForms(company.id)));
  return (
    <PanelPage title="Support" themes={themes} onBack={close}>
      <List
        items={typeof items === 'string' ? items : listedForms(items, user, selectedStore)}
        onRetry={retry}
        empty={<Empty icon="envelope" text="There are currently no support forms to show" />}
        renderItem={({ item }) => (
          <ChoiceRow
            kind="chevron"
            divided
            title={item.name}
            onPress={() => navigation.open('supportForm', firstPage(item, user))}
            style={themed('support,button,container')}
            styles={{ title: themed('support,button,text'), chevron: themed('support,button,icon') }}
          />
        )}
        style={themed('support,border')}
        contentContainerStyle={styles.list}
      />
    </PanelPage>
  );
}

export const Support = connector(Subjects);

const themes = {
  panel: ['support,container'],
  title: ['account_page,title_text', 'support,title_text', 'support,title'],
  backPicture: ['support,close_button,image'],
};

const styles = StyleSheet.create({ list: { ...column, paddingHorizontal: space.wide } });
