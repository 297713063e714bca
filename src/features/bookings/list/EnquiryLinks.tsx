import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { countOf } from '@/core/format/figures'
import { useT } from '@/core/i18n/language'
import { Icon } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, space, tone, type } from '@/core/ui/theme'
import { enquiriesQuery, waitsForOwner } from '@/entities/enquiry/queries'

import { AlertRow } from './AlertRow'

function useOwnEnquiries() {
  const { data } = useQuery(enquiriesQuery('renter'))
  const own = data ?? []
  return {
    isEmpty: data?.length === 0,
    count: own.length,
    accepted: own.filter(({ status }) => status === 'accepted').length,
    toReview: own.filter((one) => one.status === 'quoted' && !waitsForOwner(one)).length,
    waiting: own.filter(waitsForOwner).length,
  }
}

const openEnquiries = (kind?: 'venue') =>
  router.push({ pathname: '/enquiries', params: { role: 'renter', ...(kind && { kind }) } })

/** Quotes that wait for the person: to be paid for, or looked at. */
export function QuotesAlert() {
  const t = useT()
  const { accepted, toReview } = useOwnEnquiries()
  const count = accepted || toReview
  if (count === 0) return null
  const quotes = countOf(count, 'quote')
  return (
    <AlertRow
      title={accepted > 0 ? `${quotes} accepted — pay to confirm` : `${quotes} to review`}
      text={t('Venue and charter enquiries')}
      look={tone.blue}
      onPress={() => openEnquiries()}
    />
  )
}

/** The way to the person's enquiries, or to a first one. */
export function EnquiryLinks({ isUpcoming }: { isUpcoming: boolean }) {
  const t = useT()
  const { isEmpty, count, accepted, toReview, waiting } = useOwnEnquiries()

  if (isEmpty && isUpcoming) {
    return (
      <Pressable role="button" onPress={() => openEnquiries('venue')} style={styles.first}>
        <Text style={type.bodyS}>
          {`${t('Planning an event?')} `}
          <Text style={type.link}>{t('Ask venues for a quote ›')}</Text>
        </Text>
      </Pressable>
    )
  }
  if (count === 0 || accepted + toReview > 0) return null
  return (
    <Pressable
      role="button"
      onPress={() => openEnquiries()}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <View style={styles.texts}>
        <Text style={type.title}>{t('Venue & charter enquiries')}</Text>
        <Prose style={type.caption}>
          {waiting > 0 ? `${waiting} waiting for a reply` : t('Quotes, changes and history')}
        </Prose>
      </View>
      <Icon name="chevronRight" size={18} color={colors.placeholder} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  pressed: { opacity: 0.8 },
  texts: { flex: 1, gap: 2 },
  first: { minHeight: 48, alignItems: 'center', justifyContent: 'center', padding: space.lg },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    minHeight: 56,
    marginTop: space.xl,
    paddingHorizontal: space.lg,
    paddingVertical: space.sm,
  },
})
