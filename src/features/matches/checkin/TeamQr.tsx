import { useQuery } from '@tanstack/react-query'
import { useKeepAwake } from 'expo-keep-awake'
import { useLocalSearchParams } from 'expo-router'
import { StyleSheet, Text } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'

import { safeBack } from '@/core/nav/returnTrips'
import { Button } from '@/core/ui/Button'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { QrCode } from '@/core/ui/QrCode'
import { Screen } from '@/core/ui/Screen'
import { colors, space, type } from '@/core/ui/theme'
import { useCodeStep } from '@/core/ui/useCodeStep'
import { encodeMatchQr } from '@/rules'

import { qrSecretQuery } from '../queries'

const leave = () => safeBack('/teams')

/** The code that both squads scan at the pitch. It goes on changing without a connection. */
export function TeamQr() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const query = useQuery(qrSecretQuery(id))
  if (query.data) return <Code matchId={id} secret={query.data.secret} />
  return (
    <Screen>
      <LoadState query={query} />
      <Button title="Done" variant="text" onPress={leave} />
    </Screen>
  )
}

function Code({ matchId, secret }: { matchId: string; secret: string }) {
  const { stepAt, secondsLeft } = useCodeStep()
  // Twenty people scan it one after the other, and nobody touches the phone.
  useKeepAwake(undefined, { suppressDeactivateWarnings: true })
  return (
    <SafeAreaView style={styles.page}>
      <Heading size="h1" style={styles.title}>
        Scan to check in
      </Heading>
      <QrCode
        value={encodeMatchQr(matchId, secret, stepAt)}
        size={240}
        color={colors.forest}
        label="Team QR"
      />
      <Text style={styles.text}>
        {`Players: Teams → Match day → “Scan team QR”.\nRefreshes in ${secondsLeft}s.`}
      </Text>
      <Button variant="onDark" title="Done" onPress={leave} />
    </SafeAreaView>
  )
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    justifyContent: 'center',
    gap: space.xxl,
    padding: space.xxl,
    backgroundColor: colors.forest,
  },
  title: { color: colors.white, textAlign: 'center' },
  text: { ...type.body, color: colors.white, textAlign: 'center', fontVariant: ['tabular-nums'] },
})
