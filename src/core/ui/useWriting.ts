import { useEffect, useRef, useState } from 'react'
import type { TextInput, TextInputProps } from 'react-native'

/** So long the field needs to take a cursor from the app before it follows the finger again. */
const TAKEN_MS = 50

/** Only what was sent leaves a field, not what has been typed since. */
export const without = (sent: string, text: string) =>
  text.startsWith(sent) ? text.slice(sent.length).trimStart() : text

/**
 * A text that somebody writes, and where their cursor stands in it:
 *
 *     const writing = useWriting(text, setText)
 *     <MessageField {...writing.input} />
 */
export function useWriting(text: string, onChange: (text: string) => void) {
  const input = useRef<TextInput>(null)
  /** Infinity at the end, where it stays when the text grows, is emptied or put back. */
  const [at, setAt] = useState(Infinity)
  // A text that is there already is written on at its end.
  const [forced, setForced] = useState<number | undefined>(text.length || undefined)

  // The field tells of a letter and of the cursor behind it before either is drawn.
  const latest = useRef(text)
  useEffect(() => {
    latest.current = text
  }, [text])
  const write = (next: string) => {
    latest.current = next
    onChange(next)
  }

  useEffect(() => {
    if (forced === undefined) return
    const timer = setTimeout(() => setForced(undefined), TAKEN_MS)
    return () => clearTimeout(timer)
  }, [forced])

  return {
    text,
    /** In the units of the text field, as in `text.slice`. */
    cursor: Math.min(at, text.length),
    /** Changes the text and moves the cursor: for what is picked rather than typed. */
    put: (next: { text: string; cursor: number }) => {
      write(next.text)
      setAt(next.cursor)
      setForced(next.cursor)
      input.current?.focus()
    },
    takeOut: (sent: string) => {
      const { current: now } = latest
      const rest = without(sent, now)
      write(rest)
      setAt((before) => Math.max(0, before - (now.length - rest.length)))
    },
    focus: () => input.current?.focus(),
    /** For the field that shows it. */
    input: {
      ref: input,
      value: text,
      onChangeText: write,
      onSelectionChange: ({ nativeEvent: { selection } }) =>
        setAt(selection.end < latest.current.length ? selection.end : Infinity),
      selection: forced === undefined ? undefined : { start: forced, end: forced },
    } satisfies TextInputProps & { ref: unknown },
  }
}

export type Writing = ReturnType<typeof useWriting>
