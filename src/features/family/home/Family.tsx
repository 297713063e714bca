import { useQuery } from '@tanstack/react-query'
import { useRef } from 'react'
import { StyleSheet, View, type ScrollView } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import type { FamilyRequest } from '@/core/api/records/family'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { useAuth } from '@/core/session/AuthProvider'
import { Empty } from '@/core/ui/Empty'
import { ErrorText } from '@/core/ui/ErrorText'
import { LoadState } from '@/core/ui/LoadState'
import { Screen } from '@/core/ui/Screen'
import { colors, space } from '@/core/ui/theme'
import { myFamilyQuery } from '@/entities/family/queries'

import { familyQuery } from '../queries'
import { Invitation } from './Invitation'
import { OwnPlace } from './OwnPlace'
import { PayerView } from './PayerView'

const POLL_MS = 3_000
const isPaying = ({ status }: FamilyRequest) => status === 'paying'

/** Who pays for the person, or whom they pay for. Nobody does both. */
export function Family() {
  const teen = useAuth().me?.teen ?? false
  const mine = useQuery(myFamilyQuery)
  const family = useQuery({
    ...familyQuery,
    enabled: !teen,
    refetchInterval: ({ state }) => (state.data?.requests.some(isPaying) ? POLL_MS : false),
  })
  const reload = teen ? [mine] : [mine, family]
  useReloadOnFocus(...reload)
  const answering = useChange('family')
  const page = useRef<ScrollView>(null)

  return (
    <Screen
      edges={['bottom']}
      background={colors.page}
      page={page}
      onRefresh={() => Promise.all(reload.map(({ refetch }) => refetch()))}
    >
      <LoadState query={mine}>
        {({ member, invites = [] }) => (
          <View style={styles.page}>
            {/* Here, since what was answered may be over by then. */}
            <ErrorText page={page}>{answering.error}</ErrorText>
            {member ? <OwnPlace place={member} /> : null}
            {invites.map((invite) => (
              <Invitation key={invite.id} invite={invite} answering={answering} />
            ))}
            {member || teen ? null : (
              <LoadState query={family}>
                {(account) => <PayerView family={account} answering={answering} />}
              </LoadState>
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
