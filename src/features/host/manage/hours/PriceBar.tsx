import { StyleSheet, Text, View } from 'react-native'

import type { ManagedListing } from '@/core/api/records/listing'
import { BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Live } from '@/core/ui/Live'
import { Missing } from '@/core/ui/Missing'
import { space, type } from '@/core/ui/theme'

import { priceText } from './priceText'
import type { NewPrice } from './useNewPrice'

/** What the new price comes to, and the button that adds it to the others. */
export function PriceBar({ listing, newPrice }: { listing: ManagedListing; newPrice: NewPrice }) {
  const { kind, draft, problem, add, close } = newPrice
  const lacksDays = kind === 'weekly' && draft.days.length === 0
  return (
    <BottomBar>
      <ErrorText>{problem}</ErrorText>
      <Live>
        <Text style={type.title}>{`= ${priceText(listing, draft.adjustBps)}`}</Text>
      </Live>
      <Missing>{lacksDays && 'Pick its days.'}</Missing>
      <View style={styles.buttons}>
        <Button title="Cancel" variant="secondary" onPress={close} style={styles.button} />
        <Button title="Add price" disabled={lacksDays} onPress={add} style={styles.button} />
      </View>
    </BottomBar>
  )
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: space.sm },
  button: { flex: 1 },
})
