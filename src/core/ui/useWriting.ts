import { useEffect, useRef, useState } from 'react'
import type { TextInput, TextInputProps } from 'react-native'

/** So long the field needs to take a cursor from the app before it follows the finger again. */
const TAKEN_MS = 50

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
    /** Takes out what has been sent. What was typed on meanwhile stays. */
    takeOut: (sent: string) => {
      const { current: now } = latest
      if (!now.startsWith(sent)) return
      const rest = now.slice(sent.length).trimStart()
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
