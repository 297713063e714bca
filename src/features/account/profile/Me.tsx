import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, Text } from 'react-native'

import { api } from '@/core/api/client'
import { APP_VERSION } from '@/core/api/version'
import { LANGUAGES, setLang, useLang } from '@/core/i18n/language'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { useAuth } from '@/core/session/AuthProvider'
import { ask, isSure } from '@/core/ui/dialog'
import { NavRow } from '@/core/ui/NavRow'
import { Screen } from '@/core/ui/Screen'
import { Section } from '@/core/ui/Section'
import { colors, space, type } from '@/core/ui/theme'
import { enquiriesQuery, waitsForOwner } from '@/entities/enquiry/queries'
import { lacksId } from '@/entities/person/lacksId'
import { connectionsQuery, profileViewsQuery } from '@/entities/person/queries'

import { HostingRows } from './HostingRows'
import { ProfileHero } from './ProfileHero'
import { QuoteRequests } from './QuoteRequests'
import { StartRows } from './StartRows'
import { WalletCard } from './WalletCard'
import { WorkRows } from './WorkRows'

async function chooseLanguage() {
  const lang = await ask({
    title: 'Language · Lugha',
    message: 'Booking, payment and sign-in screens are in Kiswahili; more screens are coming.',
    buttons: [...LANGUAGES, { key: 'cancel', label: 'Cancel', style: 'cancel' }],
  })
  if (lang === null || lang === 'cancel') return
  setLang(lang)
  // Only tells the person's next phone; here the language has already changed.
  api('PATCH', '/users/me', { preferred_language: lang }).catch(() => {})
}

/** The Profile tab's home: who this is, and the way to everything of theirs. */
export function Me() {
  const { me, refresh, signOut } = useAuth()
  const lang = useLang()
  const connections = useQuery(connectionsQuery)
  const views = useQuery(profileViewsQuery)
  const requests = useQuery({ ...enquiriesQuery('owner'), enabled: me?.is_owner ?? false })
  useReloadOnFocus(refresh)

  const leave = async () => {
    if (!(await isSure({ title: 'Sign out?', yes: 'Sign out' }))) return
    await signOut()
    router.replace('/(auth)/signin')
  }

  if (!me) return null
  const toQuote = requests.data?.filter(waitsForOwner).length ?? 0
  const needsId = lacksId(me)
  return (
    <Screen edges={[]} background={colors.page}>
      <ProfileHero
        me={me}
        connections={connections.data?.people.length}
        viewsThisWeek={views.data?.thisWeek}
      />
      <WalletCard balanceCents={me.wallet_balance_cents ?? 0} />

      {needsId || toQuote > 0 ? (
        <Section title="To do" count={Number(needsId) + Number(toQuote > 0)}>
          {needsId ? (
            <NavRow
              icon="shield"
              title="Verify your ID"
              sub="Needed for cars, stays, home visits and paid hosting · 2 min"
              attention
              onPress={() => router.push('/kyc')}
            />
          ) : null}
          {toQuote > 0 ? <QuoteRequests waiting={toQuote} /> : null}
        </Section>
      ) : null}
      <Section title="You">
        <NavRow
          icon="compass"
          title="Interests"
          sub={
            me.interests?.length
              ? `${me.interests.length} chosen · shapes “For you”`
              : 'Tell us what you’re into'
          }
          onPress={() => router.push('/interests')}
        />
        <NavRow
          icon="heart"
          title="Saved"
          sub="Places, classes and events you’ve ♡’d"
          onPress={() => router.push('/saved')}
        />
        <NavRow
          icon="users"
          title="Family"
          sub={
            me.teen
              ? 'Who pays for your bookings, and what’s left'
              : 'Pay for your family’s bookings, within limits you set'
          }
          onPress={() => router.push('/family')}
        />
      </Section>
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
      <Section title="More">
        <NavRow
          icon="globe"
          title="Language · Lugha"
          value={LANGUAGES.find(({ key }) => key === lang)?.label}
          onPress={() => void chooseLanguage()}
        />
      </Section>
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
  version: { ...type.caption, textAlign: 'center', marginVertical: space.xl },
})
