import { router } from 'expo-router'
import { StyleSheet, View } from 'react-native'

import type { ListingOffers } from '@/core/api/records/offer'
import { Button } from '@/core/ui/Button'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'

type QuietHoursProps = {
  id: string
  isStay: boolean
  quietHours: NonNullable<ListingOffers['quietHours']>
}

/** Cheaper times of the week: offers too, but set among the prices. */
export function QuietHours({ id, isStay, quietHours }: QuietHoursProps) {
  const times = isStay ? 'quiet nights' : 'quiet hours'
  return (
    <View style={styles.part}>
      <Heading size="h2">{`Fill ${times}`}</Heading>
      <Prose style={type.bodyS}>
        {isStay
          ? 'A lower price on nights that are usually empty (Sunday to Thursday, say). Guests see it as an offer.'
          : 'A lower price at times that are usually empty (weekday mornings, say). Customers see it as an offer and the cheaper hours are highlighted when they pick a time.'}
      </Prose>
      {quietHours.map(({ label }) => (
        <Prose key={label} style={styles.offer}>{`🏷️ ${label}`}</Prose>
      ))}
      <Button
        title={`${quietHours.length > 0 ? 'Change' : 'Add'} ${times}`}
        variant="secondary"
        onPress={() =>
          router.push({ pathname: '/owner/manage/[id]', params: { id, tab: 'hours' } })
        }
      />
      <Prose style={type.caption}>
        {isStay
          ? 'In Hours & prices, add a lower price for those days (for example −15%, Sun–Thu).'
          : 'In Hours & prices, add an off-peak price (for example −20%, Mon–Fri 6–10am).'}
      </Prose>
    </View>
  )
}

const styles = StyleSheet.create({
  part: { gap: space.sm },
  offer: { ...type.label, color: colors.good },
})
