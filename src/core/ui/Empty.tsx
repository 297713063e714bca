import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { Heading } from './Heading'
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
      {body ? <Text style={styles.body}>{body}</Text> : null}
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
