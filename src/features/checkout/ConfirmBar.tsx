import { StyleSheet, Text, View } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import type { BookingListItem } from '@/core/api/records/booking'
import { BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { type } from '@/core/ui/theme'

import { ChooseAnotherTime } from './ChooseAnotherTime'
import { timeIsGone } from './timeIsGone'

type ConfirmBarProps = {
  /** What the button starts: `useReserve`. */
  reserve: { press: () => void; busy: boolean; failure: unknown }
  /** What the person has booked then already. */
  own?: BookingListItem
  /** Where another time can be chosen. Left out, that is on the review itself. */
  listingId?: string
  title: string
  disabled: boolean
  /** What happens after the press, or what is missing before it. */
  note: string | null
}

/** The end of a review: what is wrong with it, and the button that confirms it. */
export function ConfirmBar({ reserve, own, listingId, title, disabled, note }: ConfirmBarProps) {
  const { press, busy, failure } = reserve
  const isTaken = timeIsGone(failure)
  const needsOtherTime = isTaken && !own && listingId !== undefined
  return (
    <BottomBar>
      {failure ? (
        <View>
          <ErrorText>
            {isTaken && own ? 'You’ve already booked this time.' : errorMessage(failure)}
          </ErrorText>
          {needsOtherTime ? <ChooseAnotherTime variant="text" listingId={listingId} /> : null}
        </View>
      ) : null}
      <Button title={title} loading={busy} disabled={disabled} onPress={press} />
      {note && !needsOtherTime ? <Text style={styles.note}>{note}</Text> : null}
    </BottomBar>
  )
}

const styles = StyleSheet.create({ note: { ...type.caption, textAlign: 'center' } })
