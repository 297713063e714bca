import { use, useEffect, useRef, type ComponentProps } from 'react'
import { Platform, Pressable as PlainPressable, type GestureResponderEvent } from 'react-native'

import { Locked } from './locked'

/** A second tap on the same thing within this time is a slip of the finger, not a second wish. */
const DOUBLE_TAP_MS = 800
/** Nobody can mean to press what has lain under their finger for less than this. */
const TO_SEE_MS = 500
/** In points; less than from one thing to press to the next. */
const SAME_PLACE = 24

/** When something could be pressed, and was, by `performance.now` and by the clock of touches. */
type Thing = { readyAt: number; goneAt: number; tappedAt: number }

const newThing = (): Thing => ({ readyAt: -Infinity, goneAt: -Infinity, tappedAt: -Infinity })

/** The finger's last tap, and the thing that took it. */
let last = { x: 0, y: 0, at: -Infinity, thing: newThing() }

/**
 * Whether a finger means this thing. One that taps on must not press what has come up under it in
 * the meantime: a question, another screen, what lay behind a sheet, a button that was busy.
 */
function isMeant(event: GestureResponderEvent, thing: Thing, repeats: boolean): boolean {
  // Keyboards and screen readers press without a place, and never by a slip.
  const { pageX: x, pageY: y, timestamp } = event?.nativeEvent ?? {}
  if (!x && !y) return true
  // When the finger tapped: a busy phone hears of it much later.
  const at = timestamp ?? event.timeStamp

  const isSame = thing === last.thing
  const isNear = Math.hypot(x - last.x, y - last.y) < SAME_PLACE
  if (isNear && !(isSame && repeats)) {
    const seenFor = performance.now() - Math.max(thing.readyAt, last.thing.goneAt)
    if (seenFor < TO_SEE_MS || (!isSame && at - last.at < TO_SEE_MS)) {
      last.at = at
      return false
    }
  }
  if (!repeats && at - thing.tappedAt < DOUBLE_TAP_MS) return false
  thing.tappedAt = at
  last = { x, y, at, thing }
  return true
}

/** What a long press does, by name: screen readers offer it as an action. */
type LongPress =
  { longPressLabel: string; onLongPress: () => void } | { longPressLabel?: undefined }

type PressableProps = ComponentProps<typeof PlainPressable> &
  LongPress & {
    /** Every tap counts, however quick: for what counts up, or switches on and off. */
    repeats?: boolean
  }

/**
 * A browser clicks where a finger is lifted, also after a long press: on the question, say, that the
 * press has opened there.
 */
function ignoreLift() {
  if (Platform.OS !== 'web') return
  const ignore = (lift: Event) => lift.preventDefault()
  document.addEventListener('touchend', ignore, { once: true, capture: true })
}

/** Whatever a finger can press that isn't a `Button`. */
export function Pressable({
  onPress,
  onLongPress,
  longPressLabel,
  repeats = false,
  disabled: isOff,
  ...props
}: PressableProps) {
  const disabled = use(Locked) || isOff
  const thing = useRef(newThing())
  useEffect(() => {
    const { current } = thing
    current.readyAt = performance.now()
    return () => {
      current.goneAt = performance.now()
    }
  }, [disabled])

  const press = (event: GestureResponderEvent) => {
    if (isMeant(event, thing.current, repeats)) onPress?.(event)
  }
  const longPress = (event: GestureResponderEvent) => {
    ignoreLift()
    onLongPress?.(event)
  }
  const isOffered = longPressLabel !== undefined && !disabled
  return (
    <PlainPressable
      {...props}
      // A keyboard passes what a screen reader does.
      tabIndex={props.accessible === false ? -1 : props.tabIndex}
      // By a name of ours: those of Android's own gestures are on no screen reader's list.
      accessibilityActions={isOffered ? [{ name: 'hold', label: longPressLabel }] : undefined}
      onAccessibilityAction={isOffered ? () => onLongPress() : undefined}
      disabled={disabled}
      onPress={onPress ? press : undefined}
      onLongPress={onLongPress ? longPress : undefined}
    />
  )
}
