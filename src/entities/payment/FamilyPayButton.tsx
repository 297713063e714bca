import { useQuery } from '@tanstack/react-query'
import { useState, type ComponentProps } from 'react'
import { Text } from 'react-native'

import { at, postOnce } from '@/core/api/client'
import type { Wish } from '@/core/api/wishes'
import { formatTime } from '@/core/format/dates'
import { useAuth } from '@/core/session/AuthProvider'
import { Button } from '@/core/ui/Button'
import { Live } from '@/core/ui/Live'
import { Prose } from '@/core/ui/Prose'
import { type } from '@/core/ui/theme'
import { myFamilyQuery } from '@/entities/family/queries'
import { activityFamilyGroup, type AdventureKind } from '@/rules'

import type { usePaying } from './usePaying'

/** Where a teen can go alone. */
const isForTeens = (kind?: AdventureKind, minorsWelcome = false) =>
  kind !== 'event' && minorsWelcome

/** Whether the family's payer may pay for an activity, once its kind is known. */
export function useFamilyPaysActivity(kind?: AdventureKind, minorsWelcome = false) {
  const teen = useAuth().me?.teen ?? false
  const { data: mine } = useQuery(myFamilyQuery)
  const member = mine?.member
  const isFitting = !teen || isForTeens(kind, minorsWelcome)
  const ok =
    member?.status === 'active' &&
    kind !== undefined &&
    member.groups.includes(activityFamilyGroup(kind)) &&
    isFitting
  return {
    ok,
    payer: member?.payer_name ?? null,
    teen,
    /** Nobody can pay for it: a teen has only the family, and that is known not to. */
    nobodyPays: teen && !ok && (mine !== undefined || !isFitting),
  }
}

type Target =
  | { kind: 'ticket'; ticketId: string }
  /** A month, or some classes, of an activity. */
  | { kind: 'pass' | 'pack'; adventureId: string }

function ask(target: Target, wish: Wish) {
  type Answer = { status: string; expires_at?: string }
  if (target.kind === 'ticket') {
    return postOnce<Answer>(at`/family/tickets/${target.ticketId}/pay`, undefined, wish)
  }
  const path = at`/family/adventures/${target.adventureId}/pass`
  return postOnce<Answer>(path, { kind: target.kind === 'pass' ? 'month' : 'pack' }, wish)
}

type FamilyPayButtonProps = Pick<ComponentProps<typeof Button>, 'loading' | 'disabled'> & {
  target: Target
  payer: string
  /** Those of the `usePaying` which all ways to pay for it share: only one can be under way. */
  pay: ReturnType<typeof usePaying>['pay']
  wish: Wish
  onPaid: () => void
}

/** Has the family's payer pay for an activity, at once or after they have said yes. */
export function FamilyPayButton(props: FamilyPayButtonProps) {
  const { target, payer, pay, wish, onPaid, ...state } = props
  const [asked, setAsked] = useState<{ until?: string } | null>(null)

  if (asked) {
    const held = asked.until ? `; it’s held until ${formatTime(asked.until)}` : ''
    return (
      <Live>
        <Text style={type.title}>{`Waiting for ${payer} to approve`}</Text>
        <Prose style={type.bodyS}>
          {`They’ve been asked${held}. You’ll get a notification when they decide.`}
        </Prose>
      </Live>
    )
  }
  const press = () =>
    pay(async () => {
      const answer = await ask(target, wish)
      if (answer?.status === 'waiting') setAsked({ until: answer.expires_at })
      else onPaid()
    })
  return (
    <Button
      variant="secondary"
      title={`👨‍👧 ${payer} pays`}
      {...state}
      onPress={() => void press()}
    />
  )
}
