import { useQueryClient } from '@tanstack/react-query'
import { StyleSheet } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { FamilyMembership } from '@/core/api/records/family'
import { readAgain } from '@/core/cache/readAgain'
import { useChanges } from '@/core/forms/useChanges'
import { safeBack } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Missing } from '@/core/ui/Missing'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import { limitsBody, limitsOf, missingLimits, type LimitsForm } from '../limits'
import { LimitsFields } from '../LimitsFields'
import { familyQuery } from '../queries'
import { ADULT_GROUPS } from '../words'

const introOf = ({ status, kind, spent_this_month_cents }: FamilyMembership) =>
  [
    status === 'paused' && 'Paused for now.',
    status === 'invited'
      ? 'Invited — waiting for them to accept.'
      : `${formatKes(spent_this_month_cents)} spent this month.`,
    kind === 'teen' && 'Teen account: sport at places that welcome under-18s only.',
  ]
    .filter(Boolean)
    .join(' ')

/** Changes what somebody may spend, and stops it for a while. */
export function Editor({ member }: { member: FamilyMembership }) {
  const { id, status, kind } = member
  const client = useQueryClient()
  const path = at`/family/members/${id}`
  const { changes, change: edit } = useChanges<LimitsForm>()
  const limits = { ...limitsOf(member), ...changes }
  const saving = useChange('family')
  const pausing = useChange('family')
  const whenInFront = useWhenInFront()
  const missing = missingLimits(limits)

  const save = () =>
    saving.change(
      async () => {
        // All limits are sent, and those on the screen may be older than the last change of them.
        const { members } = await readAgain(client, familyQuery)
        const now = members.find((one) => one.id === id) ?? member
        await api('PATCH', path, limitsBody({ ...limitsOf(now), ...changes }))
      },
      () => whenInFront(() => safeBack('/family')),
    )
  const isPaused = status === 'paused'
  const pause = () =>
    pausing.change(() => api('PATCH', path, { status: isPaused ? 'active' : 'paused' }))

  return (
    <>
      <Prose style={type.body}>{introOf(member)}</Prose>
      {status === 'invited' ? null : (
        <>
          <ErrorText>{pausing.error}</ErrorText>
          <Button
            title={isPaused ? 'Resume' : 'Pause for now'}
            variant={isPaused ? 'primary' : 'secondary'}
            loading={pausing.busy}
            onPress={() => void pause()}
          />
        </>
      )}
      <Card style={styles.card}>
        <LimitsFields
          value={limits}
          onChange={edit}
          allowed={kind === 'teen' ? ['sports'] : ADULT_GROUPS}
        />
        <ErrorText>{saving.error}</ErrorText>
        <Missing>{missing}</Missing>
        <Button
          title="Save"
          loading={saving.busy}
          disabled={missing !== null}
          onPress={() => void save()}
        />
      </Card>
    </>
  )
}

const styles = StyleSheet.create({ card: { gap: space.lg } })
