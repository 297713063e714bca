import { router } from 'expo-router'

import type { CurrentUser } from '@/core/api/records/user'
import { useT } from '@/core/i18n/language'
import { Button } from '@/core/ui/Button'
import { Notice } from '@/core/ui/Notice'
import { groupOf, renterKycRequired, type ListingCategory } from '@/rules'

/** What somebody still has to show before they may rent a thing of this kind. */
export type Gate = 'identity' | 'identity in review' | 'licence' | 'licence in review'

/** What somebody still has to show where only an ID is asked for. */
export function identityGate(me: CurrentUser | null): Gate | null {
  if (me?.kyc_status === 'verified') return null
  return me?.kyc_status === 'pending' ? 'identity in review' : 'identity'
}

export function gateFor(me: CurrentUser, category: ListingCategory | undefined): Gate | null {
  const { licence_status } = me
  if (!category) return null
  const identity = renterKycRequired(category) ? identityGate(me) : null
  if (identity) return identity
  if (groupOf(category) !== 'car' || licence_status === 'verified') return null
  return licence_status === 'pending' ? 'licence in review' : 'licence'
}

type Words = {
  title: string
  text: string
  /** Leads to where it is shown. While ZUVO checks it, there is nothing to do. */
  button?: string
  /** Said beside a button that can't be pressed yet. */
  first: string
}

const WORDS: Record<Gate, Words> = {
  identity: {
    title: 'Verify your identity',
    text: 'Vehicles need a verified ID before your first rental — it takes about 2 minutes.',
    button: 'Verify my ID →',
    first: 'Verify your ID first.',
  },
  'identity in review': {
    title: 'ID in review',
    text: 'Our team is checking your ID — we’ll notify you, then you can book.',
    first: 'Your ID is still being checked.',
  },
  licence: {
    title: 'Add your driving licence',
    text: 'Needed once before your first car rental — one photo of your licence.',
    button: 'Add my licence →',
    first: 'Add your driving licence first.',
  },
  'licence in review': {
    title: 'Driving licence in review',
    text: 'Our team is checking it — we’ll notify you, then you can book.',
    first: 'Your driving licence is still being checked.',
  },
}

const showPapers = () => router.push('/kyc')

/** What a button says that waits for this, and where it leads who presses it all the same. */
export const behindGate = (gate: Gate | null) => {
  const words = gate ? WORDS[gate] : undefined
  return { first: words?.first, onMissing: words?.button ? showPapers : undefined }
}

type GateCardProps = {
  gate: Gate
  /** Why an ID is asked for, where that isn't for a vehicle. */
  why?: string
}

export function GateCard({ gate, why }: GateCardProps) {
  const t = useT()
  const { title, text, button } = WORDS[gate]
  const icon = gate.startsWith('identity') ? '🪪' : '🚗'
  return (
    <Notice
      tone="forest"
      title={`${icon} ${t(title)}`}
      text={t((gate === 'identity' && why) || text)}
    >
      {button ? <Button variant="secondary" title={t(button)} onPress={showPapers} /> : null}
    </Notice>
  )
}
