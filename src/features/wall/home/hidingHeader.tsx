import { useState } from 'react'
import { Animated, Platform, ScrollView, type ScrollViewProps } from 'react-native'

/** A header whose top goes as people scroll down, and comes as soon as they scroll up. */
export function useHidingHeader(height: number) {
  const [{ hidden, renderScrollComponent, show }] = useState(() =>
    Platform.OS === 'web' ? followedByHand(height) : followedByPhone(height),
  )
  return {
    /** For a list that begins at its top. */
    show,
    /** For the list. */
    renderScrollComponent,
    /** For what moves up, and for what fades meanwhile. */
    moved: { transform: [{ translateY: Animated.multiply(hidden, -1) }] },
    faded: { opacity: hidden.interpolate({ inputRange: [0, height], outputRange: [1, 0] }) },
  }
}

/** The phone moves the header by itself, however busy the app is. */
function followedByPhone(height: number) {
  const scrolled = new Animated.Value(0)
  // Pulling a list beyond its top is no scrolling.
  const reached = scrolled.interpolate({
    inputRange: [0, 1],
    outputRange: [0, 1],
    extrapolateLeft: 'clamp',
  })
  const contentOffset = { y: scrolled }
  return {
    hidden: Animated.diffClamp(reached, 0, height),
    show: () => scrolled.setValue(0),
    renderScrollComponent: ({ onScroll, ...view }: ScrollViewProps) => (
      <Animated.ScrollView
        {...view}
        scrollEventThrottle={16}
        onScroll={Animated.event([{ nativeEvent: { contentOffset } }], {
          useNativeDriver: true,
          listener: onScroll as undefined,
        })}
      />
    ),
  }
}

/**
 * A browser would draw the header anew each time that the list has moved, though it stands still
 * most of the time.
 */
function followedByHand(height: number) {
  const hidden = new Animated.Value(0)
  let by = 0
  let last = 0
  const follow = (offset: number) => {
    const reached = Math.max(0, offset)
    const next = Math.min(height, Math.max(0, by + reached - last))
    last = reached
    if (next === by) return
    by = next
    hidden.setValue(by)
  }
  return {
    hidden,
    show: () => follow(0),
    renderScrollComponent: ({ onScroll, ...view }: ScrollViewProps) => (
      <ScrollView
        {...view}
        scrollEventThrottle={16}
        onScroll={(event) => {
          follow(event.nativeEvent.contentOffset.y)
          onScroll?.(event)
        }}
      />
    ),
  }
}
