import { StyleSheet, Text, View } from 'react-native'

import type { ServiceItem } from '@/core/api/records/listing'
import { countOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { Heading } from '@/core/ui/Heading'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, font, radius, space, type } from '@/core/ui/theme'
import { serviceDurationLabel, formatKes } from '@/rules'

import type { Service } from './whereItHappens'

type ServiceMenuProps = {
  service: Service
  chosen: ServiceItem | null
  onPick: (itemId: string) => void
}

/** What a provider does, for how much, and how long it takes. */
export const ServiceMenu = ({ service, chosen, onPick }: ServiceMenuProps) => (
  <View style={styles.menu}>
    <Heading size="h2">Services</Heading>
    {service.items.map((item) => (
      <MenuRow
        key={item.id}
        item={item}
        travels={service.atHome}
        selected={item.id === chosen?.id}
        onPress={() => onPick(item.id)}
      />
    ))}
  </View>
)

type MenuRowProps = {
  item: ServiceItem
  travels: boolean
  selected: boolean
  onPress: () => void
}

function MenuRow({ item, travels, selected, onPress }: MenuRowProps) {
  const { name, priceCents, description } = item
  const terms = termsOf(item)
  return (
    <Pressable
      role="button"
      aria-selected={selected}
      repeats
      onPress={onPress}
      style={[styles.item, selected && styles.selected]}
    >
      <View style={styles.words}>
        <Text style={type.title}>{name}</Text>
        <Text style={type.caption}>{lengthAndPlace(item, travels)}</Text>
        {terms ? <Text style={type.caption}>{terms}</Text> : null}
        {description ? <Text style={type.bodyS}>{description}</Text> : null}
      </View>
      <Prose style={styles.price}>{formatKes(priceCents)}</Prose>
    </Pressable>
  )
}

function lengthAndPlace({ durationMin, where }: ServiceItem, travels: boolean): string {
  const length = serviceDurationLabel(durationMin)
  if (where === 'home') return `${length} · at your place`
  return where === 'both' && travels ? `${length} · their place or yours` : length
}

const termsOf = ({ depositPercent, deliveryDays }: ServiceItem) =>
  joined(
    depositPercent && `${depositPercent}% deposit to book`,
    deliveryDays && `delivered within ${countOf(deliveryDays, 'day')}`,
  )

const styles = StyleSheet.create({
  menu: { gap: space.sm },
  item: {
    flexDirection: 'row',
    gap: space.md,
    padding: space.lg,
    borderWidth: 1.5,
    borderColor: colors.border,
    borderRadius: radius.md,
    backgroundColor: colors.white,
  },
  selected: { borderColor: colors.forest, backgroundColor: colors.forestTint },
  words: { flex: 1, gap: space.xs / 2 },
  price: { ...type.title, fontFamily: font.bold, fontVariant: ['tabular-nums'] },
})
