import { Linking, Text, View } from 'react-native'

import { APP_VERSION, storeUrl } from '@/core/api/version'
import { Button } from '@/core/ui/Button'
import { Heading } from '@/core/ui/Heading'
import { Screen } from '@/core/ui/Screen'
import { space, type } from '@/core/ui/theme'

/** Stands in place of the whole app once this version is too old for the server. */
export function UpdateRequired({ minVersion }: { minVersion: string }) {
  const advice = minVersion ? `Update to ${minVersion} or newer` : 'Update'
  return (
    <Screen scroll={false}>
      <View style={{ flex: 1, justifyContent: 'center', alignItems: 'center', gap: space.lg }}>
        <Text style={{ fontSize: 56 }}>⬆️</Text>
        <Heading size="h1" style={centred}>
          Update ZUVO
        </Heading>
        <Text style={[type.body, centred]}>
          This version ({APP_VERSION}) is no longer supported. {advice} to keep booking, paying and
          chatting.
        </Text>
        <Button
          title="Update now"
          style={{ alignSelf: 'stretch' }}
          onPress={() => void Linking.openURL(storeUrl()).catch(() => {})}
        />
        <Text style={[type.caption, centred]}>
          Your account, bookings and wallet are safe — nothing is lost by updating.
        </Text>
      </View>
    </Screen>
  )
}

const centred = { textAlign: 'center' } as const
