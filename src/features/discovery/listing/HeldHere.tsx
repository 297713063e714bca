import { router } from 'expo-router'
import { StyleSheet, View } from 'react-native'

import { useT } from '@/core/i18n/language'
import { Prose } from '@/core/ui/Prose'
import { TextLink } from '@/core/ui/TextLink'
import { colors, space, type } from '@/core/ui/theme'
import { bookingTime } from '@/entities/booking/bookingTime'
import { STATUS } from '@/entities/booking/status'

import { useOwnTimes } from './useOwnTimes'

/** The way back to the payment, for whoever left it: their time looks taken on the page. */
export function HeldHere({ listingId }: { listingId: string }) {
  const t = useT()
  const { held } = useOwnTimes(listingId)
  if (!held) return null
  const pay = () => router.push({ pathname: '/pay/[bookingId]', params: { bookingId: held.id } })
  return (
    <View style={styles.line}>
      <Prose style={styles.text}>{t('Held for you: {when}', { when: bookingTime(held) })}</Prose>
      <TextLink title={t('Pay now')} onPress={pay} />
    </View>
  )
}

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: 44,
    paddingHorizontal: space.lg,
    paddingVertical: space.xs,
    borderTopWidth: 1,
    borderTopColor: colors.amberLine,
    backgroundColor: STATUS.pending_payment.tint,
  },
  text: { ...type.bodyS, flex: 1, color: STATUS.pending_payment.color },
})
