import { useIsFocused } from 'expo-router'
import { useEffect } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { timeToPress } from '@/core/device/timeToPress'
import { shared, useShared } from '@/core/shared'

import { TAB_BAR_HEIGHT } from './bottomInset'
import { useKeyboardHeight } from './keyboardHeight'
import { Live } from './Live'
import { Pressable } from './Pressable'
import { Prose } from './Prose'
import { colors, font, radius, space, type } from './theme'

const SHOWN_MS = 3_500

type ToastAction = { label: string; onPress: () => void }
type Toast = { id: number; text: string; action?: ToastAction; isProblem?: boolean }

const current = shared<Toast | undefined>(undefined)
/** Came while people were reading of a problem. */
let waiting: Toast | undefined
let nextId = 0

/** Clears this toast, unless a newer one has taken its place. */
function clear(toast: Toast) {
  if (current.get()?.id !== toast.id) return
  current.set(waiting)
  waiting = undefined
}

/** How high the bar is that holds the buttons of the screen in front. */
const barHeight = shared(0)

/** Keeps messages clear of a bar at the foot of the screen while it is in front. */
export function useToastsAbove(height: number) {
  const focused = useIsFocused()
  useEffect(() => {
    if (!focused) return
    barHeight.set(height)
    return () => barHeight.set(0)
  }, [focused, height])
}

/** Shows one short message over the bottom of the screen, in place of any before it. */
export function showToast(text: string, action?: ToastAction): void {
  const toast = { id: nextId++, text, action }
  if (current.get()?.isProblem) waiting = toast
  else current.set(toast)
}

/** Says that something didn't work. Good news about something else waits until that is read. */
export const showProblem = (text: string) => current.set({ id: nextId++, text, isProblem: true })

export function clearToasts() {
  waiting = undefined
  current.set(undefined)
}

/** Draws the current toast. The root layout mounts one, after the navigator. */
export function ToastHost() {
  const toast = useShared(current)
  const bar = useShared(barHeight)
  const keyboard = useKeyboardHeight()
  const { bottom } = useSafeAreaInsets()

  useEffect(() => {
    if (!toast) return
    let timer: ReturnType<typeof setTimeout>
    const stay = (ms: number) => {
      timer = setTimeout(() => clear(toast), ms)
    }
    if (toast.action) void timeToPress(SHOWN_MS).then(stay)
    else stay(SHOWN_MS)
    return () => clearTimeout(timer)
  }, [toast])

  if (!toast) return null
  const { text, action } = toast
  return (
    <View
      style={[styles.place, { bottom: (keyboard || bottom + TAB_BAR_HEIGHT) + bar + space.md }]}
    >
      <Live style={styles.toast}>
        {/* Large letters need more lines than two. */}
        <Prose numberOfLines={5} style={styles.text}>
          {text}
        </Prose>
        {action && (
          <Pressable
            role="button"
            hitSlop={12}
            onPress={() => {
              // First out of the way: the action may open a screen.
              clear(toast)
              action.onPress()
            }}
          >
            <Text style={styles.action}>{action.label}</Text>
          </Pressable>
        )}
      </Live>
    </View>
  )
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: space.lg,
    right: space.lg,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  toast: {
    width: '100%',
    maxWidth: 520,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingHorizontal: space.lg,
    paddingVertical: space.md,
    borderRadius: radius.md,
    backgroundColor: colors.ink,
  },
  text: { ...type.bodyS, flex: 1, color: colors.white },
  action: { ...type.bodyS, fontFamily: font.bold, color: colors.lime },
})
