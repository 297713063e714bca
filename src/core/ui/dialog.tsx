import { useEffect, useEffectEvent } from 'react'
import { Modal, ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { shared, useShared } from '@/core/shared'

import { Button } from './Button'
import { Heading } from './Heading'
import { Pressable } from './Pressable'
import { Prose } from './Prose'
import { colors, radius, space, type } from './theme'

type DialogButton<Key extends string> = {
  key: Key
  label: string
  style?: 'cancel' | 'destructive'
}

type Question<Key extends string> = {
  title: string
  message?: string
  buttons: readonly DialogButton<Key>[]
}

type Asked = Question<string> & { id: number; answer: (key: string | null) => void }

/** Asked and not yet answered, oldest first. The first one is on the screen. */
const waiting = shared<readonly Asked[]>([])
let nextId = 0

/**
 * Asks the person something and waits for the key of the button they press; null when they go
 * back or press outside. Can be asked at any time, even before the first screen is drawn.
 *
 *     const key = await ask({
 *       title: 'Delete this photo?',
 *       buttons: [
 *         { key: 'keep', label: 'Keep', style: 'cancel' },
 *         { key: 'delete', label: 'Delete', style: 'destructive' },
 *       ],
 *     })
 *     if (key === 'delete') …
 */
export const ask = <Key extends string>(question: Question<Key>): Promise<Key | null> =>
  new Promise((resolve) => void open(question, resolve))

/** Gives what puts the question away. */
function open<Key extends string>(question: Question<Key>, resolve?: (key: Key | null) => void) {
  const id = nextId++
  const answer = (key: string | null) => {
    waiting.set(waiting.get().filter((asked) => asked.id !== id))
    resolve?.(question.buttons.find((button) => button.key === key)?.key ?? null)
  }
  waiting.set([...waiting.get(), { ...question, id, answer }])
  return () => answer(null)
}

export type Doubt = {
  title: string
  message?: string
  yes: string
  no?: string
  /** Nothing is lost by it, so its button needn't warn. */
  harmless?: boolean
}

/** Asks before something that people can't take back. Going back means no. */
export async function isSure({ title, message, yes, no = 'Cancel', harmless }: Doubt) {
  const answer = await ask({
    title,
    message,
    buttons: [
      { key: 'no', label: no, style: 'cancel' },
      { key: 'yes', label: yes, ...(!harmless && { style: 'destructive' }) },
    ],
  })
  return answer === 'yes'
}

const OK = { key: 'ok', label: 'OK' }

/** Tells the person something and waits until they have put it away, or until it is `over`. */
export const tell = (title: string, message?: string, over?: Promise<unknown>): Promise<void> =>
  new Promise((resolve) => {
    const putAway = open({ title, message, buttons: [OK] }, () => resolve())
    void over?.then(putAway)
  })

/** Tells what is so for a while, and puts it away once it isn't, if the person hasn't. */
export function useTellWhile(isSo: boolean, title: string, message: string) {
  const tellIt = useEffectEvent(() => open({ title, message, buttons: [OK] }))
  useEffect(() => (isSo ? tellIt() : undefined), [isSo])
}

/** Puts all questions away as going back does: whoever was asked isn't there any more. */
export function closeDialogs() {
  for (const { answer } of waiting.get()) answer(null)
}

/** Shows what `ask` and `tell` are given, one at a time. The root layout mounts one. */
export function DialogHost() {
  const [question] = useShared(waiting)
  // Windows lie in the order in which they opened: a new one for each question puts it on top.
  return question ? <Dialog key={question.id} {...question} /> : null
}

function Dialog({ title, message, buttons, answer }: Asked) {
  const insets = useSafeAreaInsets()
  const cancels = buttons.filter((button) => button.style === 'cancel')
  const choices = buttons.filter((button) => button.style !== 'cancel')
  const onlyChoice = choices.length === 1

  const answers = (
    <View style={styles.choices}>
      {choices.map(({ key, label, style }) => (
        <Button
          key={key}
          title={label}
          variant={style === 'destructive' ? style : onlyChoice ? 'primary' : 'secondary'}
          // Many full outlines below each other would shout.
          style={!onlyChoice && style !== 'destructive' && styles.choice}
          onPress={() => answer(key)}
        />
      ))}
    </View>
  )

  return (
    <Modal
      visible
      transparent
      animationType="fade"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={() => answer(null)}
    >
      <View
        style={[
          styles.window,
          { paddingTop: insets.top + space.xxl, paddingBottom: insets.bottom + space.xxl },
        ]}
      >
        {/* Screen readers have the back gesture for this. */}
        <Pressable aria-hidden tabIndex={-1} style={styles.outside} onPress={() => answer(null)} />
        <View accessibilityViewIsModal style={styles.panel}>
          <ScrollView style={styles.scroll} contentContainerStyle={styles.content}>
            <Heading size="h2">{title}</Heading>
            {message ? <Prose style={styles.message}>{message}</Prose> : null}
            {onlyChoice ? null : answers}
          </ScrollView>
          {/* Beside a long text, one answer stays in sight; many scroll with it. */}
          {onlyChoice ? answers : null}
          {cancels.map(({ key, label }) => (
            <Button
              key={key}
              title={label}
              variant="text"
              style={styles.cancel}
              onPress={() => answer(key)}
            />
          ))}
        </View>
      </View>
    </Modal>
  )
}

const styles = StyleSheet.create({
  window: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: space.xxl },
  outside: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(17,24,20,0.55)' },
  panel: {
    width: '100%',
    maxWidth: 380,
    maxHeight: '100%',
    padding: space.xl,
    borderRadius: radius.lg,
    backgroundColor: colors.white,
  },
  scroll: { flexGrow: 0 },
  content: { gap: space.sm },
  message: { ...type.body, color: colors.muted },
  choices: { gap: space.sm, marginTop: space.md },
  choice: { borderColor: colors.border },
  cancel: { minHeight: 48, marginTop: space.xs, marginBottom: -space.sm },
})
