import type { ReactNode, RefObject } from 'react'
import { StyleSheet, type ScrollView } from 'react-native'

import { Live } from './Live'
import { Prose } from './Prose'
import { colors, space, type } from './theme'

type ErrorTextProps = {
  children?: ReactNode
  /** Moves to show it, for what may have been pressed further down. */
  page?: RefObject<ScrollView | null>
}

/**
 * What went wrong, which a screen reader announces when it appears; nothing while there is nothing to
 * say.
 */
export function ErrorText({ children, page }: ErrorTextProps) {
  if (!children) return null
  return (
    <Live
      onLayout={page && (({ nativeEvent: { layout } }) => page.current?.scrollTo({ y: layout.y }))}
    >
      <Prose style={styles.text}>⚠️ {children}</Prose>
    </Live>
  )
}

const styles = StyleSheet.create({
  text: { ...type.bodyS, color: colors.error, marginTop: space.xs },
})
