import { ScrollView, StyleSheet, View } from 'react-native'

import { categoryKey } from '@/core/format/prices'
import { closeThenOpen } from '@/core/nav/returnTrips'
import { Chip } from '@/core/ui/Chip'
import { Heading } from '@/core/ui/Heading'
import { category as look, space, type CategoryKey } from '@/core/ui/theme'
import { useOpensAt } from '@/core/ui/useOpensAt'
import { CATEGORY_LABEL, subcategoriesOf, type ListingCategory } from '@/rules'

type KindPickerProps = { value: ListingCategory; onChange: (category: ListingCategory) => void }

/** What is listed: its group, then its kind. Activities have a form of their own. */
export function KindPicker({ value, onChange }: KindPickerProps) {
  const chosen = categoryKey(value)
  const { row: groups, placeOf: placeOfGroup } = useOpensAt(chosen)
  const { row: kinds, placeOf: placeOfKind } = useOpensAt(value)
  return (
    <View style={styles.picker}>
      <Heading>What are you listing?</Heading>
      <ScrollView ref={groups} horizontal style={styles.row} contentContainerStyle={styles.chips}>
        {(Object.keys(look) as CategoryKey[]).map((group) => (
          <Chip
            key={group}
            onLayout={placeOfGroup(group)}
            label={`${look[group].icon}  ${look[group].label}`}
            color={look[group].color}
            selected={group === chosen}
            onPress={() => onChange(subcategoriesOf(group)[0] ?? value)}
          />
        ))}
        <Chip label="🥾  Adventure" onPress={() => closeThenOpen('/adventure/new')} />
        <Chip
          label="🧘  Class"
          onPress={() => closeThenOpen({ pathname: '/adventure/new', params: { kind: 'class' } })}
        />
      </ScrollView>
      <ScrollView ref={kinds} horizontal style={styles.row} contentContainerStyle={styles.chips}>
        {subcategoriesOf(chosen).map((kind) => (
          <Chip
            key={kind}
            onLayout={placeOfKind(kind)}
            label={CATEGORY_LABEL[kind]}
            color={look[chosen].color}
            selected={kind === value}
            onPress={() => onChange(kind)}
          />
        ))}
      </ScrollView>
    </View>
  )
}

const styles = StyleSheet.create({
  picker: { gap: space.sm },
  row: { flexGrow: 0, marginHorizontal: -space.lg },
  chips: { gap: space.sm, paddingHorizontal: space.lg, paddingVertical: space.xs },
})
