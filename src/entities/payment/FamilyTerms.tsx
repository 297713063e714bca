import type { TextStyle } from 'react-native'

import type { FamilyMember } from '@/core/api/records/family'
import { useT } from '@/core/i18n/language'
import { LoadFailed } from '@/core/ui/LoadState'
import { Notice } from '@/core/ui/Notice'
import { Prose } from '@/core/ui/Prose'
import { formatKes } from '@/rules'

import type { Payers } from './usePayers'

/** What a family's payer still pays this month, and whether they are asked first. */
export function FamilyTerms({ family, style }: { family: FamilyMember; style: TextStyle }) {
  const t = useT()
  const { left_this_month_cents: left, card_on_file } = family
  return (
    <Prose style={style}>
      {left === null ? null : `${t('{left} left this month.', { left: formatKes(left) })} `}
      {t(
        card_on_file
          ? 'Within your limits it’s paid straight away; over them, they’re asked.'
          : 'They get a request to approve — the slot is held while they decide.',
      )}
    </Prose>
  )
}

/** For teens, who can't pay themselves: that their family can't, or couldn't be asked. */
export function FamilyMissing({ payers }: { payers: Payers }) {
  const t = useT()
  const { missing, isLoading, familyProblem, askFamilyAgain } = payers
  if (missing !== 'family' || isLoading) return null
  if (familyProblem) return <LoadFailed error={familyProblem} onRetry={askFamilyAgain} />
  return (
    <Notice
      tone="red"
      text={t(
        'Your family can’t pay for this one — only sport at places that welcome under-18s, while your family account is on.',
      )}
    />
  )
}
