import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { ManagedListing } from '@/core/api/records/listing'
import { formatDate } from '@/core/format/dates'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { Screen } from '@/core/ui/Screen'
import { colors, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { Papers } from '@/entities/listing/Papers'
import { SERVICE_DOCUMENT_LABEL, verifiedBusinessRule } from '@/rules'

import { manageQuery } from '../queries'

/** Whether families and companies may pay at a place, and the papers that it takes. */
export function VerifiedBusiness() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const listing = useQuery(manageQuery(id))
  useReloadOnFocus(listing)
  return (
    <Screen edges={['bottom']} background={colors.page}>
      <LoadState query={listing}>{(loaded) => <Verification listing={loaded} />}</LoadState>
    </Screen>
  )
}

function Verification({ listing }: { listing: ManagedListing }) {
  const { id, category, verifiedBusiness, wellnessVenue } = listing
  const rule = verifiedBusinessRule(category)
  const isVerified = verifiedBusiness?.verified === true
  const plans = wellnessVenue ? ', or a company wellness plan' : ''
  return (
    <View style={styles.page}>
      <View>
        <Heading size="h2">Verified business</Heading>
        <Text style={type.bodyS}>
          {`When someone else pays — a parent on ZUVO Family, a company for its staff${plans} — ZUVO only lets them pay at places whose papers we’ve checked, so they know the money goes to a real business. Anyone can still book you with their own money.`}
        </Text>
      </View>
      <Card style={[styles.status, isVerified && styles.verified]}>
        <Text style={type.title}>
          {isVerified
            ? '✓ Verified — families and companies can pay here'
            : '⏳ Not verified yet — families and companies can’t pay here'}
        </Text>
        {wellnessVenue && !wellnessVenue.verified ? (
          <>
            <Text style={type.caption}>
              {wellnessVenue.plansPay
                ? 'Company wellness plans can still pay here for now.'
                : 'Company wellness plans can’t pay here until your papers are accepted.'}
            </Text>
            <Deadline requiredFrom={wellnessVenue.requiredFrom} />
          </>
        ) : null}
      </Card>
      {rule.kind === 'docs' ? (
        <Papers
          listingId={id}
          papers={rule.docs.map((kind) => ({ kind, label: SERVICE_DOCUMENT_LABEL[kind] }))}
        />
      ) : null}
      <Text style={type.caption}>
        A clear photo of the current one, with the business name and address readable. Only you and
        ZUVO see it.
      </Text>
    </View>
  )
}

function Deadline({ requiredFrom }: { requiredFrom?: string | null }) {
  const now = useNow(60_000)
  return (
    <Prose style={type.caption}>
      {requiredFrom && Date.parse(requiredFrom) > now
        ? `Plans still pay here until ${formatDate(requiredFrom)}. Send your papers before then to keep company bookings.`
        : 'Send the papers below — we’ll let you know once they’re checked.'}
    </Prose>
  )
}

const styles = StyleSheet.create({
  page: { gap: space.lg },
  status: { gap: space.xs, borderWidth: 1, borderColor: colors.border },
  verified: { borderColor: colors.success, backgroundColor: colors.forestTint },
})
