import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { CompanyAccount, CompanyMember } from '@/core/api/records/company'
import { joined } from '@/core/format/lines'
import { safeBack } from '@/core/nav/returnTrips'
import { ErrorText } from '@/core/ui/ErrorText'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { TextLink } from '@/core/ui/TextLink'
import { colors, radius, space, type } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { COMPANY_ROLE_LABEL, effectiveLimit, formatKes } from '@/rules'

import { useMember } from '../useMember'

type PersonRowProps = { company: CompanyAccount; member: CompanyMember }

/** Somebody in the company, or on their way into it. */
export const PersonRow = ({ company, member }: PersonRowProps) => (
  // The list gives a row that has left the screen to somebody else: what was pressed stays behind.
  <Row key={member.id} company={company} member={member} />
)

const INVITE = { queued: 'invite queued', sent: 'invite sent', opened: 'opened the invite' }

const limitText = (own: number | null, ofCompany: number | null) => {
  const limit = effectiveLimit(own, ofCompany)
  return limit === null ? 'No limit' : formatKes(limit)
}

function Row({ company, member }: PersonRowProps) {
  const { id, email, status, invite, pausedAt, isMe } = member
  const who = member.name ?? email ?? member.phone
  const { pauseOrResume, remove, resend, busy, error } = useMember(company.id, {
    id,
    pausedAt,
    name: who,
  })
  const isActive = status === 'active'
  const person = { companyId: company.id, memberId: id, manage: '1' }
  const nameOf = (action: string) => `${action} ${who ?? 'member'}`

  return (
    <View style={[styles.row, pausedAt !== null && styles.paused]}>
      <Pressable
        role="button"
        aria-label={`${who}: usage, limits`}
        onPress={() => router.push({ pathname: '/company/person', params: person })}
        style={styles.texts}
      >
        <Prose style={type.title}>
          {`${joined(who, !isActive && ((invite && INVITE[invite]) ?? 'invited'), pausedAt && '⏸ paused')} ›`}
        </Prose>
        {member.name && email ? <Text style={type.bodyS}>{email}</Text> : null}
        <Prose style={type.caption}>
          {joined(
            COMPANY_ROLE_LABEL[member.role] ?? member.role,
            member.department,
            `${limitText(member.bookingLimitCents, company.defaultBookingLimitCents)} a booking`,
            `${limitText(member.monthlyLimitCents, company.defaultMonthlyLimitCents)} a month`,
          )}
        </Prose>
        {isActive ? (
          <Prose style={type.caption}>{formatKes(member.spentThisMonthCents)} this month</Prose>
        ) : null}
      </Pressable>
      <View style={styles.actions}>
        {!isActive && email ? (
          <TextLink
            title={busy ? '…' : 'Resend'}
            label={`Resend invite to ${email}`}
            disabled={busy}
            onPress={() => void resend(() => showToast(`Invited ${email} again`))}
          />
        ) : null}
        {isActive && !isMe ? (
          <TextLink
            title={pausedAt ? 'Resume' : 'Pause'}
            label={nameOf(pausedAt ? 'Resume' : 'Pause')}
            disabled={busy}
            onPress={() => void pauseOrResume()}
          />
        ) : null}
        <TextLink
          title="Remove"
          label={nameOf('Remove')}
          danger
          disabled={busy}
          onPress={() => void remove(isMe ? () => safeBack('/company') : undefined)}
        />
      </View>
      <ErrorText>{error}</ErrorText>
    </View>
  )
}

const styles = StyleSheet.create({
  row: {
    gap: space.sm,
    marginBottom: space.sm,
    padding: space.lg,
    borderRadius: radius.md,
    backgroundColor: colors.white,
  },
  paused: { backgroundColor: colors.amberTint },
  texts: { gap: 2 },
  actions: { flexDirection: 'row', gap: space.xxl },
})
