import { useEffect, useState, type ReactNode } from 'react'
import { Animated, PanResponder, Platform, StyleSheet, View } from 'react-native'

import { haptics } from '@/core/device/haptics'
import { Icon } from '@/core/ui/Icon'
import { colors } from '@/core/ui/theme'

/** So far a bubble has to come along for an answer, and at most. */
const SWIPE_ARM_PX = 56
const SWIPE_MAX_PX = 80
/** Where a finger begins that wants to go back. */
const SWIPE_EDGE_PX = 28
/** The bubble is heavier than the finger. */
const FOLLOWS = 0.7
/** How much more a finger moves to the side than up or down. */
const STEEPEST = 1.8

type SwipeToReplyProps = { enabled?: boolean; onReply: () => void; children: ReactNode }

/** Answers a message by drawing it to the right. */
export function SwipeToReply({ enabled = true, onReply, children }: SwipeToReplyProps) {
  // Few of the many bubbles that run past are ever drawn aside, and need their arrow.
  const [isTaken, setTaken] = useState(false)
  const [{ offset, handlers, listen }] = useState(() => createSwipe(() => setTaken(true)))
  useEffect(() => listen({ enabled, onReply }), [listen, enabled, onReply])
  return (
    <View {...handlers} style={styles.row}>
      {isTaken ? <Arrow offset={offset} /> : null}
      <Animated.View style={{ transform: [{ translateX: offset }] }}>{children}</Animated.View>
    </View>
  )
}

/** Comes up behind the bubble as that moves. */
function Arrow({ offset }: { offset: Animated.Value }) {
  const follow = (inputRange: number[], outputRange: number[]) =>
    offset.interpolate({ inputRange, outputRange, extrapolate: 'clamp' })
  const opacity = follow([0, 24, SWIPE_ARM_PX], [0, 0.4, 1])
  const scale = follow([0, SWIPE_ARM_PX], [0.6, 1])
  return (
    <Animated.View aria-hidden style={[styles.arrow, { opacity, transform: [{ scale }] }]}>
      <Icon name="reply" size={18} color={colors.forest} />
    </Animated.View>
  )
}

/** Only this moves while a finger does: nothing is drawn again. */
function createSwipe(onTaken: () => void) {
  const offset = new Animated.Value(0)
  let wishes = { enabled: false, onReply: () => {} }
  let isArmed = false
  const settle = () => {
    isArmed = false
    Animated.spring(offset, {
      toValue: 0,
      bounciness: 6,
      speed: 18,
      useNativeDriver: Platform.OS !== 'web',
    }).start()
  }
  const { panHandlers: handlers } = PanResponder.create({
    onMoveShouldSetPanResponder: ({ nativeEvent: { pageX } }, { dx, dy }) =>
      wishes.enabled && dx > 10 && dx > STEEPEST * Math.abs(dy) && pageX - dx > SWIPE_EDGE_PX,
    onPanResponderTerminationRequest: () => false,
    onPanResponderGrant: () => {
      isArmed = false
      onTaken()
    },
    onPanResponderMove: (_, { dx }) => {
      const moved = Math.min(SWIPE_MAX_PX, Math.max(0, FOLLOWS * dx))
      offset.setValue(moved)
      if (moved >= SWIPE_ARM_PX && !isArmed) haptics.light()
      isArmed = moved >= SWIPE_ARM_PX
    },
    onPanResponderRelease: () => {
      if (isArmed) wishes.onReply()
      settle()
    },
    onPanResponderTerminate: settle,
  })
  const listen = (next: typeof wishes) => {
    wishes = next
  }
  return { offset, handlers, listen }
}

const styles = StyleSheet.create({
  // In a browser, only up and down is left to the page.
  row: { touchAction: 'pan-y' },
  arrow: {
    position: 'absolute',
    left: 4,
    top: 0,
    bottom: 0,
    width: 32,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
})
