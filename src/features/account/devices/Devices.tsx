import { queryOptions, useQuery, useQueryClient } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import { api, at } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { Device } from '@/core/api/records/user'
import { takeReply } from '@/core/cache/afterChange'
import { openLink } from '@/core/device/links'
import { formatDate } from '@/core/format/dates'
import { WEB_URL } from '@/core/legal'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { isSure, tell } from '@/core/ui/dialog'
import { LoadState, RefreshFailed } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { Screen } from '@/core/ui/Screen'
import { TextLink } from '@/core/ui/TextLink'
import { colors, space, type } from '@/core/ui/theme'

const devicesQuery = queryOptions({
  queryKey: ['my-devices'],
  queryFn: () => api<Device[]>('GET', '/users/me/devices'),
})

/** Where the account is used, for whoever fears that somebody else does. */
export function Devices() {
  const devices = useQuery(devicesQuery)
  return (
    <Screen edges={[]} background={colors.page}>
      <View style={styles.page}>
        <Text style={type.body}>
          Where your account has been used. If you see one you don’t know, reset your password: it
          signs out every other device.
        </Text>
        <Button
          variant="secondary"
          title="Reset my password"
          onPress={() => void openLink(`${WEB_URL}/signin?reset=1`).catch(() => {})}
        />
        <RefreshFailed query={devices} />
        <LoadState
          query={devices}
          empty={<Text style={type.caption}>No devices recorded yet.</Text>}
        >
          {(all) => all.map((device) => <DeviceCard key={device.id} device={device} />)}
        </LoadState>
      </View>
    </Screen>
  )
}

function DeviceCard({ device }: { device: Device }) {
  const { id, label, current, firstSeenAt, lastSeenAt } = device
  const client = useQueryClient()

  const forget = async () => {
    const sure = await isSure({
      title: `Forget ${label}?`,
      message:
        'It stays signed in until it signs out. If it signs in again, you’ll get a new-sign-in email.',
      yes: 'Forget',
    })
    if (!sure) return
    const left = api<Device[]>('DELETE', at`/users/me/devices/${id}`)
    await takeReply(client, devicesQuery.queryKey, left).catch((failure: unknown) =>
      tell('Couldn’t forget it', errorMessage(failure)),
    )
  }

  return (
    <Card style={styles.device}>
      <View style={styles.words}>
        <Text style={type.title}>
          {label}
          {current ? <Text style={styles.current}> · this device</Text> : null}
        </Text>
        <Prose style={type.caption}>
          {`First used ${formatDate(firstSeenAt)} · last used ${formatDate(lastSeenAt)}`}
        </Prose>
      </View>
      {current ? null : (
        <TextLink title="Forget" label={`Forget ${label}`} danger onPress={() => void forget()} />
      )}
    </Card>
  )
}

const styles = StyleSheet.create({
  page: { gap: space.lg },
  device: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  words: { flex: 1, gap: 2 },
  current: { color: colors.forest },
})
