import { StyleSheet, Text, View } from 'react-native'

import { PinPicker } from '@/core/map/PinPicker'
import { Choices } from '@/core/ui/Choices'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { space, type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import type { ServiceChoice } from './useServiceChoice'
import type { Service } from './whereItHappens'

const LONGEST_ADDRESS = 300

const MAP_HINTS = {
  unset: 'Tap the map where the provider should come, or use your location.',
  set: 'drag the pin onto your gate or door',
}

/** Chooses whose place it is, where there is a choice; then where the customer's is. */
export function PlacePicker({ service, choice }: { service: Service; choice: ServiceChoice }) {
  const { places, atHome, address, pin, pickPlace, setAddress, setPin } = choice
  const fee = service.travelFeeCents ? ` (+${formatKes(service.travelFeeCents)})` : ''
  if (!places.home) return null
  return (
    <View style={styles.picker}>
      {places.shop ? (
        <Choices
          values={[false, true]}
          labelOf={(own) => (own ? `At my place${fee}` : 'At their place')}
          selected={atHome}
          onPick={pickPlace}
        />
      ) : null}
      {atHome ? (
        <Fields>
          <Field
            label="Your address"
            hint="Shown to the provider only after you pay."
            placeholder="e.g. Kileleshwa, Othaya Rd, Apt 4B"
            maxLength={LONGEST_ADDRESS}
            value={address}
            onChangeText={setAddress}
          />
          <PinPicker pin={pin} onChange={setPin} locates hints={MAP_HINTS} />
          <Text style={type.caption}>Home visits need your ID verified (once).</Text>
        </Fields>
      ) : null}
    </View>
  )
}

const styles = StyleSheet.create({
  picker: { gap: space.lg },
})
