import { track } from '@/core/analytics'
import type { ReferralSummary } from '@/core/api/records/referral'
import { canOpen, openLink } from '@/core/device/links'
import { shareText } from '@/core/device/share'
import { firstNameOf } from '@/core/format/names'
import type { Translate } from '@/core/i18n/language'
import { tell } from '@/core/ui/dialog'
import { formatKes } from '@/rules'

type Invite = { referral: ReferralSummary; fullName?: string | null; t: Translate }

/** What friends read, in the language of whoever invites them. */
export function inviteText({ referral, fullName, t }: Invite): string {
  const { code, link, enabled, welcomeCents } = referral
  const first = firstNameOf(fullName)
  return [
    first && t('{first} invited you to ZUVO.', { first }),
    t('Book pitches, gyms, cars, stays and services in Nairobi — pay by M-Pesa.'),
    enabled &&
      welcomeCents > 0 &&
      t('Use my code {code} for {welcome} off your first booking.', {
        code,
        welcome: formatKes(welcomeCents),
      }),
    link,
  ]
    .filter(Boolean)
    .join(' ')
}

/** Hands the invite to whatever app the person picks. */
export async function shareInvite(message: string, link: string) {
  try {
    const { shared, target } = await shareText({
      message,
      title: 'ZUVO',
      dialogTitle: 'Invite friends to ZUVO',
      subject: 'Join me on ZUVO',
    })
    if (shared) track('invite_shared', { via: target?.split('.').at(-1) ?? 'share_sheet' })
  } catch {
    await tell('Couldn’t open sharing', `Send your friends this link: ${link}`)
  }
}

/** In WhatsApp, on its page where the phone doesn't have it, or else wherever the person picks. */
export async function shareOnWhatsApp(message: string, link: string) {
  const text = `?text=${encodeURIComponent(message)}`
  try {
    if (await canOpen(`whatsapp://send${text}`)) {
      await openLink(`whatsapp://send${text}`)
      track('invite_shared', { via: 'whatsapp' })
    } else await openLink(`https://wa.me/${text}`)
  } catch {
    await shareInvite(message, link)
  }
}
