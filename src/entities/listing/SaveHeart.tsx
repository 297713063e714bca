import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native'

import { useT } from '@/core/i18n/language'
import { Pressable } from '@/core/ui/Pressable'
import { Path, Svg } from '@/core/ui/svg'
import { colors } from '@/core/ui/theme'

import { useSaved, type SavedKind } from './useSaved'

const HEART =
  'M10.4 18.6C5.2 15 1.4 11.5 1.4 7.2C1.4 4.4 3.5 2.4 6.1 2.4C7.9 2.4 9.5 3.4 10.4 5' +
  'C11.3 3.4 12.9 2.4 14.7 2.4C17.3 2.4 19.4 4.4 19.4 7.2C19.4 11.5 15.6 15 10.4 18.6z'

type SaveHeartProps = {
  kind: SavedKind
  id: string
  size?: number
  style?: StyleProp<ViewStyle>
  /** In line with what is around it, as in a header, instead of over a photo's corner. */
  plain?: boolean
  /** Over the corner of a box without a photo. */
  onLight?: boolean
}

/**
 * Saves a listing or an activity. Place it beside the pressable card that it lies on, not inside:
 * a screen reader takes a pressable for one thing.
 */
export function SaveHeart({
  kind,
  id,
  size = 28,
  style,
  plain = false,
  onLight = false,
}: SaveHeartProps) {
  const t = useT()
  const { saved, toggle } = useSaved(kind, id)
  return (
    <Pressable
      role="button"
      aria-label={t(saved ? 'Remove from saved' : 'Save')}
      aria-selected={saved}
      hitSlop={10}
      repeats
      onPress={toggle}
      style={({ pressed }) => [!plain && styles.corner, pressed && styles.pressed, style]}
    >
      <Heart saved={saved} size={size} on={plain ? 'page' : onLight ? 'light' : 'photo'} />
    </Pressable>
  )
}

type HeartProps = { saved: boolean; size?: number; on?: 'photo' | 'light' | 'page' }

/** To be seen on whatever it lies on. */
export function Heart({ saved, size = 28, on = 'photo' }: HeartProps) {
  const unsavedFill = { photo: colors.shade, light: colors.milk, page: 'none' }[on]
  return (
    <Svg width={size} height={size} viewBox="0 0 20.8 20.8">
      <Path
        d={HEART}
        fill={saved ? colors.heart : unsavedFill}
        stroke={on === 'photo' ? colors.white : saved ? colors.heart : colors.ink}
        strokeWidth={2}
        strokeLinejoin="round"
      />
    </Svg>
  )
}

const styles = StyleSheet.create({
  corner: { position: 'absolute', top: 10, right: 10, zIndex: 1 },
  pressed: { transform: [{ scale: 0.85 }] },
})
