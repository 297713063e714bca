import { useT } from '@/core/i18n/language'
import { SubChip } from '@/core/ui/SubChip'
import {
  ADVENTURE_TYPES,
  CLASS_TYPE_LABEL,
  CLASS_TYPES,
  EVENT_CATEGORIES,
  EVENT_CATEGORY_LABEL,
  type AdventureType,
} from '@/rules'

import { typeIcon } from './looks'

type ChipsProps = {
  /** Null is all of them. A type that only the server knows has no chip. */
  value: string | null
  onChange: (type: string | null) => void
}

type TypeChipsProps<Type extends string> = ChipsProps & {
  types: readonly Type[]
  names: Record<Type, string>
}

/** A run of chips without a row of its own: the screen decides how they lie. */
function TypeChips<Type extends string>({ types, names, value, onChange }: TypeChipsProps<Type>) {
  const t = useT()
  return (
    <>
      <SubChip label={t('All')} selected={value === null} onPress={() => onChange(null)} />
      {types.map((type) => (
        <SubChip
          key={type}
          label={`${typeIcon(type)} ${names[type]}`}
          selected={type === value}
          onPress={() => onChange(type)}
        />
      ))}
    </>
  )
}

/** Shorter, or in the plural, where they stand for all activities of the type. */
const ADVENTURE_CHIP: Record<AdventureType, string> = {
  hike: 'Hike',
  run: 'Runs',
  camping: 'Camping',
  cycling: 'Cycling',
  road_trip: 'Road trips',
  climbing: 'Climbing',
  water: 'Water',
  other: 'Other',
}

export const AdventureTypeChips = (props: ChipsProps) => (
  <TypeChips types={ADVENTURE_TYPES} names={ADVENTURE_CHIP} {...props} />
)

export const EventCategoryChips = (props: ChipsProps) => (
  <TypeChips types={EVENT_CATEGORIES} names={EVENT_CATEGORY_LABEL} {...props} />
)

export const ClassTypeChips = (props: ChipsProps) => (
  <TypeChips types={CLASS_TYPES} names={CLASS_TYPE_LABEL} {...props} />
)
