import { useEffect, useRef, type ReactNode } from 'react'
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { PageField } from '@/core/ui/PageField'
import { Screen } from '@/core/ui/Screen'
import { colors, font, space, type } from '@/core/ui/theme'
import type { Writing } from '@/core/ui/useWriting'
import { MentionList } from '@/entities/person/MentionList'
import { POST_MAX_CHARS, postLength } from '@/rules'

import { TagBar } from './TagBar'

/** From here on, the count of what is left stands out. */
const ALMOST_FULL = 260

const TIP =
  'Tip: @handle someone to tag them, #tag a topic. Phone numbers and pay-me-directly offers aren’t allowed.'

type ComposerPageProps = {
  writing: Writing
  /** In whose name it will stand. */
  mark: ReactNode
  placeholder: string
  /** Above the text. */
  top?: ReactNode
  /** Below the text: what goes with it. */
  children?: ReactNode
  /** Stands before the tip. */
  hint?: string
  error?: string
  /** To add something, beside the button. */
  tools?: ReactNode
  send: { title: string; disabled: boolean; busy: boolean; onPress: () => void }
}

/** A text for the wall, with what people may name in it right above the keyboard. */
export function ComposerPage(props: ComposerPageProps) {
  const { writing, mark, placeholder, top, children, hint, error, tools, send } = props
  const length = postLength(writing.text)
  const left = POST_MAX_CHARS - length

  // Below a photo, nobody would see why the post hasn’t gone.
  const page = useRef<ScrollView>(null)
  useEffect(() => {
    if (error) page.current?.scrollToEnd()
  }, [error])
  return (
    <Screen scroll={false} padded={false} edges={['bottom']}>
      <ScrollView
        ref={page}
        keyboardShouldPersistTaps="handled"
        style={styles.scroll}
        contentContainerStyle={styles.content}
      >
        {top}
        <View style={styles.writing}>
          {mark}
          <PageField
            {...writing.input}
            autoFocus
            // What is typed on while it is sent would be gone with the page.
            editable={!send.busy}
            label="Post text"
            placeholder={placeholder}
          />
        </View>
        {children}
        <Text style={type.caption}>{hint ? `${hint} ${TIP}` : TIP}</Text>
        <ErrorText>{error}</ErrorText>
      </ScrollView>
      <MentionList writing={writing} />
      <TagBar writing={writing} />
      <View style={styles.bar}>
        {tools}
        <Text
          aria-label={`${left} characters left`}
          style={[styles.left, left < 0 ? styles.over : length > ALMOST_FULL && styles.almost]}
        >
          {left}
        </Text>
        <Button
          title={send.title}
          loading={send.busy}
          disabled={send.disabled || length === 0 || left < 0}
          onPress={send.onPress}
          style={styles.send}
        />
      </View>
    </Screen>
  )
}

const styles = StyleSheet.create({
  // Something of the text stays in sight, however many there are to mention.
  scroll: { flex: 1, minHeight: 96 },
  content: { gap: space.md, padding: space.lg },
  writing: { flexDirection: 'row', gap: space.md },
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: space.sm,
    paddingHorizontal: space.lg,
    paddingVertical: space.sm,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
  left: { ...type.note, flexGrow: 1, textAlign: 'right', fontVariant: ['tabular-nums'] },
  almost: { fontFamily: font.bold, color: colors.warning },
  over: { fontFamily: font.bold, color: colors.error },
  send: { minHeight: 44, marginLeft: 'auto', paddingHorizontal: space.lg },
})
