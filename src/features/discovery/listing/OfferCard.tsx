/*
 * Lists a place’s offers in one green notice, each with its label and detail, and closes with how
 * the discount is applied. An offer that ends has the raw date cut from its detail and gets a
 * formatted one in a sentence of its own.
 */
import { StyleSheet, Text, View } from 'react-native'

import { formatDate } from '@/core/format/dates'
import { useT } from '@/core/i18n/language'
import { Notice } from '@/core/ui/Notice'
import { Prose } from '@/core/ui/Prose'
import { colors, font, type } from '@/core/ui/theme'
import type { PublicOffer } from '@/rules'

/** Deals name their last day themselves, but not as people write it. */
const LAST_DAY = / — book by \d{4}-\d\d-\d\d/

/** What an owner takes off the price, and when. */
export function OfferCard({ offers }: { offers: readonly PublicOffer[] }) {
  // The cut happens only when endsAt is set, so a detail without it stays word for word. The label
  // is also the React key, so labels have to differ within one list.
  const t = useT()
  return (
    <Notice tone="green" title={`🏷️ ${t('Offers')}`}>
      {offers.map(({ label, detail, endsAt }) => (
        <View key={label}>
          <Text style={styles.label}>{label}</Text>
          <Prose style={styles.detail}>
            {endsAt
              ? `${detail.replace(LAST_DAY, '')} ${t('Until {date}.', { date: formatDate(endsAt) })}`
              : detail}
          </Prose>
        </View>
      ))}
      <Text style={type.caption}>
        {t(
          'The discount comes off the rental at checkout. One offer per booking — you get the best one.',
        )}
      </Text>
    </Notice>
  )
}

const styles = StyleSheet.create({
  label: { ...type.body, fontFamily: font.semibold },
  detail: { ...type.caption, color: colors.ink },
})
