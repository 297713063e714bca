import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { APP_VERSION } from '@/core/api/version'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { useAuth } from '@/core/session/AuthProvider'
import { MeMissing } from '@/core/session/MeMissing'
import { isSure } from '@/core/ui/dialog'
import { NavRow } from '@/core/ui/NavRow'
import { Nudge } from '@/core/ui/Nudge'
import { Screen } from '@/core/ui/Screen'
import { Section } from '@/core/ui/Section'
import { colors, space, type } from '@/core/ui/theme'
import { enquiriesQuery, waitsForOwner } from '@/entities/enquiry/queries'
import { connectionsQuery, profileViewsQuery } from '@/entities/person/queries'

import { hasNewTerms } from '../hasNewTerms'
import { HostingRows } from './HostingRows'
import { MoreRows } from './MoreRows'
import { ProfileHero } from './ProfileHero'
import { StartRows } from './StartRows'
import { TodoRows } from './TodoRows'
import { WalletCard } from './WalletCard'
import { WorkRows } from './WorkRows'
import { YouRows } from './YouRows'

/** The Profile tab's home: who this is, and the way to everything of theirs. */
export function Me() {
  const { me, refresh, signOut } = useAuth()
  const connections = useQuery(connectionsQuery)
  const views = useQuery(profileViewsQuery)
  const requests = useQuery({ ...enquiriesQuery('owner'), enabled: me?.is_owner ?? false })
  useReloadOnFocus(refresh)

  const leave = async () => {
    if (!(await isSure({ title: 'Sign out?', yes: 'Sign out' }))) return
    await signOut()
    router.replace('/(auth)/signin')
  }

  if (!me) return <MeMissing />
  const toQuote = requests.data?.filter(waitsForOwner).length ?? 0
  return (
    <Screen edges={[]} background={colors.page}>
      <ProfileHero
        me={me}
        connections={connections.data?.people.length}
        viewsThisWeek={views.data?.thisWeek}
      />
      {hasNewTerms(me) ? (
        <View style={styles.terms}>
          <Nudge
            icon="📄"
            title="We’ve updated our Terms and Privacy Policy"
            text="Read and accept them to keep booking."
            onPress={() => router.push('/privacy')}
          />
        </View>
      ) : null}
      <WalletCard balanceCents={me.wallet_balance_cents ?? 0} />

      <TodoRows me={me} toQuote={toQuote} />
      <YouRows me={me} />
      <HostingRows isOwner={me.is_owner ?? false} asksForQuotes={toQuote > 0} />
      {me.teen ? null : <StartRows me={me} />}
      {me.teen ? null : <WorkRows />}
      {me.is_admin ? (
        <Section title="ZUVO ops">
          <NavRow
            icon="scale"
            title="Disputes queue"
            onPress={() => router.push('/ops/disputes')}
          />
        </Section>
      ) : null}
      <MoreRows />
      <Section>
        <NavRow icon="logout" title="Sign out" destructive onPress={() => void leave()} />
      </Section>
      <Text style={styles.version}>
        ZUVO {APP_VERSION} · {me.phone_masked}
      </Text>
    </Screen>
  )
}

const styles = StyleSheet.create({
  terms: { marginTop: space.md },
  version: { ...type.caption, textAlign: 'center', marginVertical: space.xl },
})
