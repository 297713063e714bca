import type { CurrentUser } from '@/core/api/records/user'
import { useT } from '@/core/i18n/language'
import { openErrand } from '@/core/nav/returnTrips'
import { Button } from '@/core/ui/Button'
import { Notice } from '@/core/ui/Notice'
import { groupOf, renterKycRequired, type ListingCategory } from '@/rules'

/** What somebody still has to show before they may rent a thing of this kind. */
export type Gate = 'identity' | 'licence' | 'licence in review'

export function gateFor(
  { kyc_status, licence_status }: CurrentUser,
  category: ListingCategory | undefined,
): Gate | null {
  if (!category) return null
  if (renterKycRequired(category) && kyc_status !== 'verified') return 'identity'
  if (groupOf(category) !== 'car' || licence_status === 'verified') return null
  return licence_status === 'pending' ? 'licence in review' : 'licence'
}

const TEXTS: Record<Gate, { title: string; text: string; button?: string }> = {
  identity: {
    title: 'Verify your identity',
    text: 'Vehicles need a verified ID before your first rental — it takes about 2 minutes.',
    button: 'Verify my ID →',
  },
  licence: {
    title: 'Add your driving licence',
    text: 'Needed once before your first car rental — one photo of your licence.',
    button: 'Add my licence →',
  },
  'licence in review': {
    title: 'Driving licence in review',
    text: 'Our team is checking it — we’ll notify you, then you can book.',
  },
}

/** Leads to where an ID and a licence are shown, and back. */
export const showPapers = () => openErrand('/kyc')

type GateCardProps = {
  gate: Gate
  /** Why it is asked for, where that isn't a vehicle. */
  why?: string
}

export function GateCard({ gate, why }: GateCardProps) {
  const t = useT()
  const { title, text, button } = TEXTS[gate]
  return (
    <Notice
      tone="forest"
      title={`${gate === 'identity' ? '🪪' : '🚗'} ${t(title)}`}
      text={t(why ?? text)}
    >
      {button ? <Button variant="secondary" title={t(button)} onPress={showPapers} /> : null}
    </Notice>
  )
}
