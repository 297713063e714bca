import { StyleSheet, Text } from 'react-native'

import { formatTime } from '@/core/format'
import { Card } from '@/core/ui/Card'
import { colors, space, type } from '@/core/ui/theme'

type WaitsForApprovalProps = {
  /** "Your time" */
  what: string
  /** How long it is held. */
  until: string | null
}

/** In place of the way to pay, while a company or a relative was asked to. */
export const WaitsForApproval = ({ what, until }: WaitsForApprovalProps) => (
  <Card style={styles.card}>
    <Text style={type.h3}>⏳ Waiting for approval</Text>
    <Text style={type.body}>
      {`${what} is held until ${formatTime(until ?? '')}. Once they say yes it’s paid automatically, and you’ll get a notification.`}
    </Text>
  </Card>
)

const styles = StyleSheet.create({ card: { gap: space.xs, backgroundColor: colors.amberTint } })
