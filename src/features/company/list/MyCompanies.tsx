import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { MyCompany } from '@/core/api/records/company'
import { countOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { AnswerButtons } from '@/core/ui/AnswerButtons'
import { BarContent, BarPage } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Notice } from '@/core/ui/Notice'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { myCompaniesQuery } from '@/entities/company/queries'
import { COMPANY_ROLE_LABEL, formatKes } from '@/rules'

import { useInviteAnswer } from './useInviteAnswer'

/** The companies that somebody books with, and those that ask them in. */
export function MyCompanies() {
  const companies = useQuery(myCompaniesQuery)
  useReloadOnFocus(companies)
  return (
    <BarPage>
      <BarContent>
        <View>
          <Heading size="h1">ZUVO for Business</Heading>
          <Text style={styles.about}>
            Your company pays for staff football, meeting rooms and events from one prepaid wallet —
            one statement a month, no one fronting cash.
          </Text>
        </View>
        <LoadState query={companies}>
          {(all) => {
            const mine = all.filter(({ status }) => status === 'active')
            return (
              <>
                {all
                  .filter(({ status }) => status === 'invited')
                  .map((invite) => (
                    <Invite key={invite.memberId} invite={invite} />
                  ))}
                {mine.map((place) => (
                  <CompanyCard key={place.memberId} place={place} />
                ))}
                <OpenAnother isFirst={mine.length === 0} />
              </>
            )
          }}
        </LoadState>
      </BarContent>
    </BarPage>
  )
}

function Invite({ invite }: { invite: MyCompany }) {
  const { respond, busy, error } = useInviteAnswer(invite)
  const { company, role, bookingLimitCents: limit, isDependant } = invite
  const upTo = limit ? ` (up to ${formatKes(limit)} a booking)` : ''
  return (
    <Notice
      tone="forest"
      title={
        isDependant
          ? '💚 A relative takes you along on their plan'
          : `🏢 ${company.name} invited you`
      }
      text={
        isDependant
          ? `Join, and ${company.name} pays for your wellness bookings, up to an allowance of your own.`
          : `Join as ${COMPANY_ROLE_LABEL[role] ?? role} to pay with the company at checkout${upTo}.`
      }
    >
      <AnswerButtons yes="Join" about={company.name} busy={busy} error={error} onAnswer={respond} />
    </Notice>
  )
}

const STATE_LABEL = {
  active: undefined,
  pending: 'Waiting for ZUVO to check it',
  rejected: 'Not approved — see details',
  suspended: 'Paused by ZUVO',
  closed: undefined,
} as const

function CompanyCard({ place }: { place: MyCompany }) {
  const { company, role, isDependant, leftThisMonthCents: left, approvalsWaiting = 0 } = place
  const { id, name, status, walletBalanceCents: wallet } = company
  const isActive = status === 'active'
  const caption = isActive
    ? isDependant
      ? 'Wellness plan'
      : joined(
          COMPANY_ROLE_LABEL[role] ?? role,
          approvalsWaiting > 0 && `${countOf(approvalsWaiting, 'approval')} waiting`,
        )
    : STATE_LABEL[status]
  const own = isDependant
    ? 'Pays for your wellness bookings'
    : left === null
      ? 'No monthly limit for you'
      : `${formatKes(left)} left for you this month`
  return (
    <Card onPress={() => router.push({ pathname: '/company/[id]', params: { id } })}>
      {caption ? (
        <Caption color={isActive ? colors.success : colors.warning}>
          {caption.toUpperCase()}
        </Caption>
      ) : null}
      <Text style={type.title}>{`🏢 ${name}`}</Text>
      <Prose style={type.bodyS}>
        {joined(wallet !== undefined && `Wallet ${formatKes(wallet)}`, own)}
      </Prose>
    </Card>
  )
}

const OpenAnother = ({ isFirst }: { isFirst: boolean }) => (
  <View style={styles.open}>
    <Button
      title={isFirst ? 'Open a company account' : 'Open another company account'}
      variant={isFirst ? 'primary' : 'secondary'}
      onPress={() => router.push('/company/new')}
    />
    <Text style={type.caption}>
      ZUVO checks every company (name and KRA PIN) before it can take money — usually within a day.
      Staff join with their own ZUVO account.
    </Text>
  </View>
)

const styles = StyleSheet.create({
  about: { ...type.body, marginTop: space.sm },
  open: { gap: space.md },
})
