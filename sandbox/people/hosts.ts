import { bandForScore, LEGAL_VERSION, referralCodeFrom } from '@/rules'

import { idOf } from '../ids'
import type { Person } from '../world'
import { personId } from './seed'

const DAY_MS = 86_400_000

/** Who owns places, and how others rate them. `completions`: bookings they have hosted. */
export const HOSTS = {
  brian: { name: 'Brian Otieno', score: 861, completions: 1240 },
  njoki: { name: 'Njoki Kariuki', score: 903, completions: 612 },
  hassan: { name: 'Hassan Abdi', score: 744, completions: 388 },
  chebet: { name: 'Esther Chebet', score: 820, completions: 457 },
  omondi: { name: 'Dennis Omondi', score: 688, completions: 143 },
  meera: { name: 'Meera Shah', score: 915, completions: 980 },
  musyoka: { name: 'Peter Musyoka', score: 560, completions: 31 },
  atieno: { name: 'Lilian Atieno', score: 795, completions: 264 },
  wambui: { name: 'Caroline Wambui', score: 512, completions: 2 },
} as const
export type Host = keyof typeof HOSTS

/** Who else books. */
export const REGULARS = {
  mercy: 'Mercy Wairimu',
  collins: 'Collins Kipkemboi',
  amina: 'Amina Yusuf',
  felix: 'Felix Ochieng',
  sharon: 'Sharon Mueni',
  ian: 'Ian Gitau',
} as const
export type Regular = keyof typeof REGULARS

/** Brian is among those who can sign in. */
export const hostId = (host: Host) =>
  host === 'brian' ? personId('owner') : idOf(`person:${host}`)

export const regularId = (regular: Regular) => idOf(`person:${regular}`)

/** They have accounts, but no password to sign in with. */
export function seedHostsAndRegulars(now: number): Person[] {
  const { brian: _, ...hosts } = HOSTS
  const everyone = [
    ...Object.entries(hosts).map(([key, { name, score }]) => ({ key, name, score, owner: true })),
    ...Object.entries(REGULARS).map(([key, name]) => ({ key, name, score: 640, owner: false })),
  ]
  return everyone.map(({ key, name, score, owner }, index) => {
    const id = idOf(`person:${key}`)
    return {
      id,
      phone: `+2547010009${String(index).padStart(2, '0')}`,
      email: null,
      password: null,
      google: null,
      wrongTries: 0,
      lockedUntil: 0,
      referralCode: referralCodeFrom(Buffer.from(id.replaceAll('-', ''), 'hex')),
      invitedBy: null,
      credit: [],
      record: {
        full_name: name,
        handle: `${key}_ke`,
        phone_verified: true,
        email_verified: false,
        is_owner: owner,
        kyc_status: 'verified',
        licence_status: 'verified',
        interests: [],
        wallet_balance_cents: 0,
        loyalty_tier: 'new',
        score_band: bandForScore(score),
        zuvo_score: score,
        completed_bookings: 6,
        member_since: new Date(now - (200 + 40 * index) * DAY_MS).toISOString(),
        legal_version: LEGAL_VERSION,
        terms_version: LEGAL_VERSION,
      },
    }
  })
}
