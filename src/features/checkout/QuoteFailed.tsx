import { useQuery } from '@tanstack/react-query'
import { StyleSheet, View } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import type { BookingListItem } from '@/core/api/records/booking'
import { useT } from '@/core/i18n/language'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Loading } from '@/core/ui/Loading'
import { space } from '@/core/ui/theme'
import { bookingsQuery } from '@/entities/booking/queries'

import { ChooseAnotherTime } from './ChooseAnotherTime'
import { timeIsGone } from './timeIsGone'

type QuoteFailedProps = {
  /** The query of the price. */
  price: { data?: unknown; error: unknown; refetch: () => unknown }
  listingId: string
  /** Their own booking at that time, which the page has told of: that it is taken is no news then. */
  own?: BookingListItem
}

/** Why there is no price, with the way on; nothing while there is one. */
export function QuoteFailed({ price: { data, error, refetch }, listingId, own }: QuoteFailedProps) {
  const t = useT()
  const isTaken = timeIsGone(error)
  // It may be their own booking that has taken the time.
  const bookings = useQuery({ ...bookingsQuery, enabled: isTaken })
  if (data || !error || (isTaken && own)) return null
  if (isTaken && (bookings.isFetching || bookings.isError)) return <Loading />
  return (
    <View style={styles.failed}>
      <ErrorText>{errorMessage(error)}</ErrorText>
      {isTaken ? (
        <ChooseAnotherTime variant="secondary" listingId={listingId} />
      ) : (
        <Button variant="secondary" title={t('Try again')} onPress={() => void refetch()} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({ failed: { gap: space.md } })
