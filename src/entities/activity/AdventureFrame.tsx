import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { AdventureSummary } from '@/core/api/records/activity'
import { PhotoBadges, type PhotoBadge } from '@/core/photos/PhotoBadges'
import { cardText } from '@/core/ui/cardText'
import { Pressable } from '@/core/ui/Pressable'
import { space } from '@/core/ui/theme'
import { SaveHeart } from '@/entities/listing/SaveHeart'

import { AdventureCover } from './AdventureCover'

export type AdventureTileProps = {
  a: AdventureSummary
  onPress: (a: AdventureSummary) => void
  /** Its host pays for the spot. */
  sponsored?: boolean
}

type AdventureFrameProps = AdventureTileProps & {
  /** What a screen reader says of the whole tile. */
  label: string
  aspectRatio: number
  badges: readonly PhotoBadge[]
  /** What stands below the title. */
  children: ReactNode
}

/** What tiles of activities have in common, whatever their size. */
export const AdventureFrame = ({
  a,
  onPress,
  sponsored = false,
  label,
  aspectRatio,
  badges,
  children,
}: AdventureFrameProps) => (
  <View>
    <Pressable
      role="button"
      aria-label={label}
      onPress={() => onPress(a)}
      style={({ pressed }) => [styles.tile, pressed && styles.pressed]}
    >
      <AdventureCover path={a.cover?.card} type={a.type} aspectRatio={aspectRatio} />
      <PhotoBadges badges={badges} />
      <View>
        {sponsored && <Text style={cardText.small}>Sponsored</Text>}
        {children}
      </View>
    </Pressable>
    <SaveHeart kind="adventure" id={a.id} onLight={!a.cover} />
  </View>
)

const styles = StyleSheet.create({
  tile: { gap: space.sm },
  pressed: { opacity: 0.9 },
})
