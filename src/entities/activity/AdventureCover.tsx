import { StyleSheet, Text, View } from 'react-native'

import { Picture } from '@/core/ui/Picture'
import { emoji, radius } from '@/core/ui/theme'

import { ADVENTURE_TINT, typeIcon } from './looks'

type AdventureCoverProps = { path: string | null | undefined; type: string; aspectRatio: number }

/** An activity's photo or, without one, the icon of its type. */
export function AdventureCover({ path, type, aspectRatio }: AdventureCoverProps) {
  if (path) return <Picture path={path} style={[styles.cover, { aspectRatio }]} />
  return (
    <View style={[styles.cover, { aspectRatio }]}>
      <Text style={emoji(40)}>{typeIcon(type)}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  cover: {
    width: '100%',
    borderRadius: radius.md,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: ADVENTURE_TINT,
  },
})
