import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Heading } from './Heading'
import { Prose } from './Prose'
import { space, type } from './theme'

type EmptyProps = {
  title: string
  body?: string
  /** Usually a `Button`: what to do about it. */
  action?: ReactNode
}

/** Stands where content would, once it is certain that there is none. */
export function Empty({ title, body, action }: EmptyProps) {
  return (
    <View style={styles.empty}>
      <Heading size="h2" style={styles.title}>
        {title}
      </Heading>
      {body ? <Prose style={styles.body}>{body}</Prose> : null}
      {action ? <View style={styles.action}>{action}</View> : null}
    </View>
  )
}

const styles = StyleSheet.create({
  empty: { alignItems: 'center', marginVertical: space.xxxl, gap: space.sm },
  title: { textAlign: 'center' },
  body: { ...type.bodyS, textAlign: 'center', maxWidth: 280 },
  action: { alignSelf: 'stretch', marginTop: space.lg },
})
