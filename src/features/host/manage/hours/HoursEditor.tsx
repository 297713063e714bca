import { StyleSheet, Text } from 'react-native'

import { BarContent, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Live } from '@/core/ui/Live'
import { colors, type } from '@/core/ui/theme'
import { useToday } from '@/core/ui/useNow'

import type { ManageTabProps } from '../manageTab'
import { pricedBy } from './hoursForm'
import { OpeningCard } from './OpeningCard'
import { PriceBar } from './PriceBar'
import { PricesCard } from './PricesCard'
import { useHours } from './useHours'
import { useNewPrice } from './useNewPrice'

/** When a place can be booked, and when it costs more or less than usual. */
export function HoursEditor({ listing, page, top }: ManageTabProps) {
  const { hours, change, save, busy, error, saved, isChanged } = useHours(listing)
  const today = useToday()
  const prices = pricedBy(listing)
  const newPrice = useNewPrice(today, hours.rules, change, listing.pricePerHour == null)
  return (
    <>
      <BarContent scroll={page}>
        {top}
        <OpeningCard listing={listing} hours={hours} change={change} />
        {prices ? (
          <PricesCard
            listing={listing}
            rules={hours.rules}
            change={change}
            newPrice={newPrice}
            today={today}
          />
        ) : null}
        <Text style={type.caption}>
          Changes apply to new bookings; bookings already made keep their price.
        </Text>
      </BarContent>
      {newPrice.kind ? (
        // Whoever saves now would leave out the price that they are about to add.
        <PriceBar listing={listing} newPrice={newPrice} />
      ) : (
        <BottomBar>
          <ErrorText>{error}</ErrorText>
          {saved ? (
            <Live>
              <Text style={styles.saved}>Saved — applies to new bookings.</Text>
            </Live>
          ) : isChanged && !error ? (
            <Text style={type.note}>Not saved yet.</Text>
          ) : null}
          <Button title="Save hours & prices" loading={busy} onPress={save} />
        </BottomBar>
      )}
    </>
  )
}

const styles = StyleSheet.create({ saved: { ...type.note, color: colors.good } })
