import { StyleSheet, View } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import type { BookingListItem } from '@/core/api/records/booking'
import { BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, font, space, type } from '@/core/ui/theme'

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
  /** Leads to what is missing, which may be out of sight. A tap on the grey button does so, too. */
  onMissing?: () => void
}

/** The end of a review: what is wrong with it, and the button that confirms it. */
export function ConfirmBar(props: ConfirmBarProps) {
  const { reserve, own, listingId, title, disabled, note, onMissing } = props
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
      <Pressable
        accessible={false}
        onPress={disabled ? onMissing : undefined}
        style={styles.confirm}
      >
        <Button
          title={title}
          loading={busy}
          disabled={disabled}
          onPress={press}
          // A browser's disabled button would keep the tap to itself.
          style={disabled && onMissing && styles.passesTaps}
        />
        {!note || needsOtherTime ? null : onMissing ? (
          <Pressable role="link" hitSlop={12} onPress={onMissing}>
            <Prose style={[styles.note, styles.link]}>{note}</Prose>
          </Pressable>
        ) : (
          <Prose style={styles.note}>{note}</Prose>
        )}
      </Pressable>
    </BottomBar>
  )
}

const styles = StyleSheet.create({
  confirm: { gap: space.sm },
  passesTaps: { pointerEvents: 'none' },
  note: { ...type.caption, textAlign: 'center' },
  link: { fontFamily: font.semibold, color: colors.forestLight },
})
