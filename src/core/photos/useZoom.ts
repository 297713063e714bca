import { useState } from 'react'
import { Gesture } from 'react-native-gesture-handler'
import {
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

const MAX_SCALE = 4
const DOUBLE_TAP_SCALE = 2.5
/** From the end of one tap to the start of the next. */
const DOUBLE_TAP_MS = 250
/** A finger that wanders further pans: two quick pans are no double tap. */
const TAP_WANDERS = 16
/** Below this, a pinch that ends is taken to mean the whole photo. */
const SETTLES_BELOW = 1.05
const ZOOMED_ABOVE = 1.01
const PULL_TO_CLOSE = 90

const NO_BOUNCE = { dampingRatio: 1, overshootClamping: true }

export type ZoomOptions = {
  /** Of the box that the photo lies in. */
  width: number
  height: number
  onZoomChange?: (zoomed: boolean) => void
  /** A tap that no second one followed. */
  onTap?: () => void
  /** The whole photo was pulled down and let go, as one does to put it away. */
  onPullDown?: () => void
}

/** What fingers do to a photo: pinch, pan, tap and double-tap. Gives where that has moved it. */
export function useZoom({ width, height, onZoomChange, onTap, onPullDown }: ZoomOptions) {
  const scale = useSharedValue(1)
  const x = useSharedValue(0)
  const y = useSharedValue(0)
  const start = useSharedValue({ scale: 1, x: 0, y: 0 })
  const [zoomed, setZoomed] = useState(false)

  const reportZoom = (now: boolean) => {
    setZoomed(now)
    onZoomChange?.(now)
  }
  useAnimatedReaction(
    () => scale.get() > ZOOMED_ABOVE,
    (now, before) => {
      if (before !== null && now !== before) scheduleOnRN(reportZoom, now)
    },
  )

  const noteStart = () => {
    'worklet'
    start.set({ scale: scale.get(), x: x.get(), y: y.get() })
  }
  const springTo = (toScale: number, toX: number, toY: number) => {
    'worklet'
    scale.set(withSpring(toScale, NO_BOUNCE))
    x.set(withSpring(toX, NO_BOUNCE))
    y.set(withSpring(toY, NO_BOUNCE))
  }

  const pinch = Gesture.Pinch()
    .onStart(noteStart)
    .onUpdate((event) => {
      const from = start.get()
      const to = Math.min(MAX_SCALE, Math.max(1, from.scale * event.scale))
      scale.set(to)
      x.set(withinEdges((from.x * to) / from.scale, width, to))
      y.set(withinEdges((from.y * to) / from.scale, height, to))
    })
    .onFinalize(() => {
      if (scale.get() < SETTLES_BELOW) springTo(1, 0, 0)
    })

  const pan = Gesture.Pan()
    .enabled(zoomed)
    .maxPointers(1)
    .minDistance(2)
    .onStart(noteStart)
    .onUpdate((event) => {
      x.set(withinEdges(start.get().x + event.translationX, width, scale.get()))
      y.set(withinEdges(start.get().y + event.translationY, height, scale.get()))
    })

  const pull = Gesture.Pan()
    .withTestId('photo-pull')
    .enabled(!zoomed && onPullDown !== undefined)
    .maxPointers(1)
    .activeOffsetY(10)
    .failOffsetX([-20, 20])
    .onUpdate((event) => {
      y.set(Math.max(0, event.translationY))
    })
    .onEnd((event) => {
      if (event.translationY > PULL_TO_CLOSE && onPullDown) scheduleOnRN(onPullDown)
    })
    .onFinalize(() => {
      if (scale.get() <= ZOOMED_ABOVE) y.set(withSpring(0, NO_BOUNCE))
    })

  const doubleTap = Gesture.Tap()
    .withTestId('photo-double-tap')
    .numberOfTaps(2)
    .maxDelay(DOUBLE_TAP_MS)
    .maxDistance(TAP_WANDERS)
    .onStart((event) => {
      if (scale.get() > ZOOMED_ABOVE) return springTo(1, 0, 0)
      // Moves the tapped point back under the finger, from where the zoom takes it.
      const shift = DOUBLE_TAP_SCALE - 1
      springTo(
        DOUBLE_TAP_SCALE,
        withinEdges((width / 2 - event.x) * shift, width, DOUBLE_TAP_SCALE),
        withinEdges((height / 2 - event.y) * shift, height, DOUBLE_TAP_SCALE),
      )
    })
  const singleTap = Gesture.Tap()
    .withTestId('photo-tap')
    .maxDistance(TAP_WANDERS)
    .onStart(() => {
      if (onTap) scheduleOnRN(onTap)
    })

  const moved = useAnimatedStyle(() => ({
    transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: scale.get() }],
  }))

  return {
    gesture: Gesture.Simultaneous(pinch, pan, pull, Gesture.Exclusive(doubleTap, singleTap)),
    moved,
    zoomed,
  }
}

/** Keeps a photo that is zoomed to `scale` from being pushed off the edge of a box of `size`. */
function withinEdges(offset: number, size: number, scale: number): number {
  'worklet'
  const most = (size * scale - size) / 2
  return Math.min(most, Math.max(-most, offset))
}
