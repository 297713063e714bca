import { StyleSheet, Text, View } from 'react-native'

import type { KycStatus } from '@/core/api/records/identity'
import { safeBack } from '@/core/nav/returnTrips'
import { Button } from '@/core/ui/Button'
import { Heading } from '@/core/ui/Heading'
import { Live } from '@/core/ui/Live'
import { Prose } from '@/core/ui/Prose'
import { emoji, space, type } from '@/core/ui/theme'

import { isManual, verifiedMessage } from './kycText'
import { Licence } from './Licence'

type VerifiedPageProps = { status: KycStatus; from?: string }

/** Who is known can add their driving licence, and go back to what they were about to book. */
export function VerifiedPage({ status, from }: VerifiedPageProps) {
  const { icon, title, body } = verifiedMessage(from)
  const { licenceStatus = 'none' } = status
  return (
    <View style={styles.page}>
      <Live style={styles.head}>
        <Text style={emoji(56)}>{icon}</Text>
        <Heading size="h1" style={styles.title}>
          {title}
        </Heading>
        <Prose style={styles.body}>{body}</Prose>
      </Live>
      {isManual(status) || licenceStatus !== 'none' ? <Licence status={licenceStatus} /> : null}
      <Button title="Done" onPress={() => safeBack('/me')} />
    </View>
  )
}

const styles = StyleSheet.create({
  page: { gap: space.xl },
  head: { alignItems: 'center', gap: space.sm, marginTop: space.lg },
  title: { textAlign: 'center' },
  body: { ...type.body, textAlign: 'center' },
})
