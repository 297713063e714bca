import { Image } from 'expo-image'
import { useState } from 'react'
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native'
import { GestureDetector } from 'react-native-gesture-handler'
import Animated from 'react-native-reanimated'

import { colors, type } from '@/core/ui/theme'

import { useZoom, type ZoomOptions } from './useZoom'

type ZoomableImageProps = ZoomOptions & { uri: string | undefined; label?: string }

/**
 * A photo to pinch, pan and double-tap. While it isn't zoomed, one finger belongs to the pager
 * around it. Inside a `Modal` it needs a `GestureHandlerRootView` of its own.
 */
export function ZoomableImage({ uri, label, ...options }: ZoomableImageProps) {
  const { width, height } = options
  const { gesture, moved, zoomed } = useZoom(options)
  const [load, setLoad] = useState<'waiting' | 'done' | 'failed'>('waiting')

  return (
    // A browser gives a finger to the gestures alone, unless told that it may also swipe.
    <GestureDetector gesture={gesture} touchAction={zoomed ? 'none' : 'pan-x'}>
      <Animated.View
        accessible
        role="img"
        aria-label={label}
        style={[styles.box, { width, height }]}
      >
        <Animated.View style={[styles.fill, moved]}>
          <Image
            source={uri}
            contentFit="contain"
            transition={150}
            style={styles.fill}
            onLoad={() => setLoad('done')}
            onError={() => setLoad('failed')}
          />
        </Animated.View>
        {load !== 'done' && (
          <View style={styles.waiting}>
            {load === 'failed' ? (
              <Text style={styles.failed}>This photo couldn’t be loaded.</Text>
            ) : (
              <ActivityIndicator color={colors.white} />
            )}
          </View>
        )}
      </Animated.View>
    </GestureDetector>
  )
}

const styles = StyleSheet.create({
  box: { overflow: 'hidden' },
  fill: { flex: 1 },
  waiting: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  failed: { ...type.bodyS, color: colors.white },
})
