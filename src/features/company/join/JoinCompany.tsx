import { queryOptions, useQuery } from '@tanstack/react-query'
import { router, useLocalSearchParams } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { api, at, needReply } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { CompanyInvite } from '@/core/api/records/company'
import { isRefusal } from '@/core/api/refusal'
import { returnAfterSignIn } from '@/core/session/afterSignIn'
import { useAuth } from '@/core/session/AuthProvider'
import { BarContent, BarPage } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Empty } from '@/core/ui/Empty'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Loading } from '@/core/ui/Loading'
import { LoadState } from '@/core/ui/LoadState'
import { space, type } from '@/core/ui/theme'
import { COMPANY_INVITE_TTL_DAYS } from '@/rules'

import { SignUpForm } from './SignUpForm'
import { useJoining } from './useJoining'

/** The link works once, so what it said earlier doesn’t count when it is opened again. */
const inviteQuery = (token: string) =>
  queryOptions({
    queryKey: ['company-invite', token],
    queryFn: () => needReply(api<CompanyInvite>('GET', at`/company-invites/${token}`)),
    gcTime: 0,
  })

/** Where the link in an invitation by mail leads, with or without an account. */
export function JoinCompany() {
  const { token } = useLocalSearchParams<{ token: string }>()
  // A second link may be opened above the first: each has its own company and its own form.
  return (
    <BarPage>
      <BarContent>
        <Invitation key={token} token={token} />
      </BarContent>
    </BarPage>
  )
}

function Invitation({ token }: { token: string }) {
  const invitation = useQuery(inviteQuery(token))
  const { status } = useAuth()
  if (!invitation.data && isRefusal(invitation.error)) {
    return (
      <Empty
        title="This invite didn’t work"
        body={`${errorMessage(invitation.error)}\n\nLinks work once and for ${COMPANY_INVITE_TTL_DAYS} days. Ask your company’s ZUVO admin to send a new one.`}
      />
    )
  }
  if (status === 'loading') return <Loading />
  return (
    <LoadState query={invitation}>
      {(invite) => <WaysIn token={token} invite={invite} isSignedIn={status === 'signed_in'} />}
    </LoadState>
  )
}

type WaysInProps = { token: string; invite: CompanyInvite; isSignedIn: boolean }

function WaysIn({ token, invite, isSignedIn }: WaysInProps) {
  const { company, roleLabel, email, hasAccount } = invite
  const { join, signUp, busy, error } = useJoining(token, company)
  const signIn = () => {
    returnAfterSignIn({ pathname: '/join/[token]', params: { token } })
    router.replace('/(auth)/signin')
  }

  return (
    <>
      <View>
        <Caption>🏢 ZUVO FOR BUSINESS</Caption>
        <Heading size="h1">{`Join ${company}`}</Heading>
        <Text style={styles.about}>
          {`As ${roleLabel.toLowerCase()} · for ${email}. Book and pay with ${company} at checkout.`}
        </Text>
      </View>
      {isSignedIn ? (
        <Button title={`Join ${company}`} loading={busy} onPress={join} />
      ) : hasAccount ? (
        <Card style={styles.card}>
          <Text style={type.body}>
            {`${email} already has a ZUVO account. Sign in — the invite then waits for you under Profile → Business.`}
          </Text>
          <Button title="Sign in" onPress={signIn} />
        </Card>
      ) : (
        <View style={styles.card}>
          <SignUpForm invite={invite} busy={busy} onSend={signUp} />
          <Button
            title="I already have an account"
            variant="text"
            disabled={busy}
            onPress={signIn}
          />
        </View>
      )}
      <ErrorText>{error}</ErrorText>
    </>
  )
}

const styles = StyleSheet.create({
  about: { ...type.body, marginTop: space.sm },
  card: { gap: space.md },
})
