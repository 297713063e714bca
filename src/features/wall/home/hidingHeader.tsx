import { useState } from 'react'
import { Animated, Platform, type ScrollViewProps } from 'react-native'

/**
 * A header whose top goes as people scroll down, and comes as soon as they scroll up. The phone moves
 * it by itself, however busy the app is.
 */
export function useHidingHeader(height: number) {
  const [scrolled] = useState(() => new Animated.Value(0))
  const [hidden] = useState(() =>
    Animated.diffClamp(
      // Pulling a list beyond its top is no scrolling.
      scrolled.interpolate({
        inputRange: [0, 1],
        outputRange: [0, 1],
        extrapolateLeft: 'clamp',
      }),
      0,
      height,
    ),
  )
  const [renderScrollComponent] = useState(
    () =>
      function Scroll({ onScroll, ...view }: ScrollViewProps) {
        return (
          <Animated.ScrollView
            {...view}
            scrollEventThrottle={16}
            onScroll={Animated.event([{ nativeEvent: { contentOffset: { y: scrolled } } }], {
              useNativeDriver: Platform.OS !== 'web',
              listener: onScroll as undefined,
            })}
          />
        )
      },
  )
  return {
    /** For a list that begins at its top. */
    show: () => scrolled.setValue(0),
    /** For the list. */
    renderScrollComponent,
    /** For what moves up, and for what fades meanwhile. */
    moved: { transform: [{ translateY: Animated.multiply(hidden, -1) }] },
    faded: { opacity: hidden.interpolate({ inputRange: [0, height], outputRange: [1, 0] }) },
  }
}
