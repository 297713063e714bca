import { StyleSheet, View } from 'react-native'

import type { Pin } from '@/core/map/LocateButton'
import { mapsAvailable } from '@/core/map/MapView'
import { PinPicker } from '@/core/map/PinPicker'
import { Field } from '@/core/ui/Field'
import { Heading } from '@/core/ui/Heading'
import { space } from '@/core/ui/theme'

type PlaceFieldsProps = {
  title: string
  /** How many degrees of Nairobi show at first. */
  span: number
  pin: Pin | null
  onPin: (pin: Pin) => void
  label: string
  placeholder: string
  place: string
  onPlace: (name: string) => void
}

const spotOf = ({ lat, lng }: Pin) => `📍 ${lat.toFixed(4)}, ${lng.toFixed(4)}`

/** Where people come to: a pin on the map, and a name for it. */
export const PlaceFields = ({
  title,
  span,
  pin,
  onPin,
  label,
  placeholder,
  place,
  onPlace,
}: PlaceFieldsProps) => (
  <View style={styles.fields}>
    <Heading size="label">{title}</Heading>
    <PinPicker pin={pin} onChange={onPin} span={span} opensNearMe wordless />
    <Field
      label={label}
      placeholder={placeholder}
      maxLength={200}
      hint={pin ? spotOf(pin) : mapsAvailable ? 'Drop the pin on the map above.' : undefined}
      value={place}
      onChangeText={onPlace}
    />
  </View>
)

const styles = StyleSheet.create({
  fields: { gap: space.sm },
})
