import { useQuery } from '@tanstack/react-query'
import { StyleSheet, View } from 'react-native'

import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { useAuth } from '@/core/session/AuthProvider'
import { Empty } from '@/core/ui/Empty'
import { LoadState } from '@/core/ui/LoadState'
import { Screen } from '@/core/ui/Screen'
import { colors, space } from '@/core/ui/theme'
import { myFamilyQuery } from '@/entities/family/queries'

import { familyQuery } from '../queries'
import { Invitation } from './Invitation'
import { OwnPlace } from './OwnPlace'
import { PayerView } from './PayerView'

/** Who pays for the person, or whom they pay for. Nobody does both. */
export function Family() {
  const teen = useAuth().me?.teen ?? false
  const mine = useQuery(myFamilyQuery)
  const family = useQuery({ ...familyQuery, enabled: !teen })
  const reload = teen ? [mine] : [mine, family]
  useReloadOnFocus(...reload)

  return (
    <Screen
      edges={['bottom']}
      background={colors.page}
      onRefresh={() => Promise.all(reload.map(({ refetch }) => refetch()))}
    >
      <LoadState query={mine}>
        {({ member, invites = [] }) => (
          <View style={styles.page}>
            {member ? <OwnPlace place={member} /> : null}
            {invites.map((invite) => (
              <Invitation key={invite.id} invite={invite} />
            ))}
            {member || teen ? null : (
              <LoadState query={family}>{(account) => <PayerView family={account} />}</LoadState>
            )}
            {teen && !member && invites.length === 0 ? (
              <Empty
                title="Nobody pays for your bookings now"
                body="Ask your parent or guardian."
              />
            ) : null}
          </View>
        )}
      </LoadState>
    </Screen>
  )
}

const styles = StyleSheet.create({ page: { gap: space.lg } })
