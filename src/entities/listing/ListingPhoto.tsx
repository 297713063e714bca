import { StyleSheet, Text, View, type DimensionValue } from 'react-native'

import type { ListingSummary } from '@/core/api/records/listing'
import { Picture } from '@/core/ui/Picture'
import { category, radius } from '@/core/ui/theme'

import { groupKeyOf } from './groupKeyOf'

type ListingPhotoProps = {
  item: ListingSummary
  /** The version that suits the size shown. */
  path: string | null | undefined
  width?: DimensionValue
  aspectRatio?: number
  iconSize?: number
}

/** A place's photo or, without one, its group's icon on the group's tint. */
export function ListingPhoto({
  item,
  path,
  width = '100%',
  aspectRatio = 1,
  iconSize = 44,
}: ListingPhotoProps) {
  const frame = { width, aspectRatio, borderRadius: radius.md }
  if (path) return <Picture path={path} style={frame} />

  const { tint, color, icon } = category[groupKeyOf(item.category)]
  return (
    <View style={[frame, styles.box, { backgroundColor: tint }]}>
      <Text style={{ color, fontSize: iconSize, lineHeight: iconSize * 1.3 }}>{icon}</Text>
    </View>
  )
}

const styles = StyleSheet.create({ box: { alignItems: 'center', justifyContent: 'center' } })
