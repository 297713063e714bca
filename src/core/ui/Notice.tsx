import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Caption } from './Caption'
import { Card } from './Card'
import { Heading } from './Heading'
import { Prose } from './Prose'
import { radius, space, tone, type, type Tone } from './theme'

type NoticeProps = {
  /** What kind of news it is. */
  tone: Tone
  /** Names it, in capitals. */
  caption?: string
  title?: string
  text?: string
  /** Stands within a card. */
  inset?: boolean
  children?: ReactNode
}

/** Something that people should know before they go on, on the colour of what it is. */
export function Notice({ tone: kind, caption, title, text, inset = false, children }: NoticeProps) {
  const { color, tint } = tone[kind]
  const Panel = inset ? View : Card
  return (
    <Panel style={[styles.notice, inset && styles.inset, { backgroundColor: tint }]}>
      {caption ? <Caption color={color}>{caption}</Caption> : null}
      {title ? <Heading>{title}</Heading> : null}
      {text ? <Prose style={type.body}>{text}</Prose> : null}
      {children}
    </Panel>
  )
}

const styles = StyleSheet.create({
  notice: { gap: space.sm },
  inset: { padding: space.md, borderRadius: radius.md },
})
