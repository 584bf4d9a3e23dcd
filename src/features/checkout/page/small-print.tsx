import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SiteAlert } from '@/core/model/company';
import { themed } from '@/core/theme';
import { themeLink } from '@/core/theme/links';
import { space, type } from '@/ui/look';
import { Text } from '@/ui/text';

const Paragraph = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={themed('checkout,cancellation_policy,container', styles.paragraph)}>
    <Text role="heading" style={themed('checkout,cancellation_policy,title_text', type.label)}>
      {title}
    </Text>
    <Text style={themed('checkout,cancellation_policy,body_text', type.detail)}>{children}</Text>
  </View>
);

function Terms({ at, children }: { at: string; children: string }) {
  const open = themeLink(at);
  return open ? (
    <Text role="link" onPress={open} style={styles.link}>
      {children}
    </Text>
  ) : (
    children
  );
}

export const SmallPrint = ({ isDelivered, allergens }: { isDelivered: boolean; allergens: SiteAlert[] }) => (
  <>
    {isDelivered && (
      <Paragraph title="Delivery provider">
        If your order is fulfilled by Uber Eats, by placing this order you agree to Uber Eats’{' '}
        <Terms at="uber_terms">Terms of Use</Terms> and <Terms at="uber_privacy">Privacy Notice</Terms>.
      </Paragraph>
    )}
    {allergens.map(({ id, name, message }) => (
      <Paragraph key={id} title={name}>
        {message}
      </Paragraph>
    ))}
    <Paragraph title="Cancellation policy">No changes to the order can be made after placing your order.</Paragraph>
  </>
);

const styles = StyleSheet.create({
  paragraph: { gap: space.hair, marginTop: space.large },
  link: { textDecorationLine: 'underline' },
});
