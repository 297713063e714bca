/*
 * Shows how one withdrawal stands and keeps asking until it has ended. It starts from the payout
 * handed in, replaces it with what payoutQuery finds, and puts the state into words with
 * payoutText. When the end comes while this is on screen, the person's record and the wallet are
 * read again.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useEffect, useEffectEvent } from 'react'
import { StyleSheet, Text } from 'react-native'

import type { Payout } from '@/core/api/records/wallet'
import { refresh } from '@/core/cache/refresh'
import { unbroken } from '@/core/format/lines'
import { safeBack } from '@/core/nav/returnTrips'
import { useIsInFront } from '@/core/nav/useIsInFront'
import { useTellsItself } from '@/core/realtime/toldOnScreen'
import { useAuth } from '@/core/session/AuthProvider'
import { Button } from '@/core/ui/Button'
import { Heading } from '@/core/ui/Heading'
import { Live } from '@/core/ui/Live'
import { Prose } from '@/core/ui/Prose'
import { Screen } from '@/core/ui/Screen'
import { emoji, space, type } from '@/core/ui/theme'

import { payoutQuery } from '../wallet/queries'
import { useNoteSeen } from '../wallet/seenPayouts'
import { payoutText } from './payoutText'

const LOOK_EVERY_MS = 3000

const isOnItsWay = ({ status }: Payout) => status === 'pending' || status === 'processing'

/** Follows a withdrawal until M-Pesa has it, or until it is clear that it won’t. */
export function PayoutStatus({ asked }: { asked: Payout }) {
  const client = useQueryClient()
  const { me, refresh: readMe } = useAuth()
  const isInFront = useIsInFront()
  useTellsItself('/wallet')
  // Until the first answer, asked stands in. The query is enabled by asked, which doesn't change
  // as the payout moves on; the interval looks at the latest data and stops once that has ended.
  const { data: payout = asked } = useQuery({
    ...payoutQuery(asked),
    enabled: isInFront && isOnItsWay(asked),
    refetchInterval: ({ state }) => isOnItsWay(state.data ?? asked) && LOOK_EVERY_MS,
  })

  useNoteSeen([asked])

  // True just for a payout that was still under way when handed in; one that had already ended
  // sets off no reload.
  const hasEnded = isOnItsWay(asked) && !isOnItsWay(payout)
  // An effect event, so that the effect can depend on hasEnded alone and a new client or readMe
  // doesn't run it again.
  const showNews = useEffectEvent(() => {
    readMe().catch(() => {})
    void refresh(client, 'wallet')
  })
  useEffect(() => {
    if (hasEnded) showNews()
  }, [hasEnded])

  const { mark, title, text } = payoutText(payout, unbroken(me?.phone_masked ?? 'your phone'))
  return (
    <Screen edges={[]}>
      <Live style={styles.news}>
        <Text style={emoji(56)}>{mark}</Text>
        <Heading size="h1" style={styles.centred}>
          {title}
        </Heading>
        <Prose style={[type.body, styles.centred]}>{text}</Prose>
      </Live>
      <Button title="Done" onPress={() => safeBack('/wallet')} />
    </Screen>
  )
}

const styles = StyleSheet.create({
  news: { alignItems: 'center', gap: space.md, marginVertical: space.xxxl },
  centred: { textAlign: 'center' },
})
