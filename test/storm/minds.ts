import { formatKes } from '@/rules'
import type { Dice } from '@sandbox/listings/dice'
import { PASSWORD } from '@sandbox/people/seed'
import type { Person, World } from '@sandbox/world'

export type Mind = ReturnType<typeof mindOf>

/** What somebody would rather, whatever the app offers first, and what they type where it asks. */
export function mindOf({ phone, record }: Person, dice: Dice) {
  /** That of somebody at home, who has no app. */
  const otherPhone = phone.replace(/^\+254\d{3}/, '+254799')
  const paysFromOther = dice.chance(0.3)
  const answers: [RegExp, string][] = [
    [/M-Pesa number$/, paysFromOther ? otherPhone : phone],
    [/^Email or phone$/, phone],
    [/^Password$/, PASSWORD],
  ]
  return {
    paysFromWallet: dice.chance(0.7),
    /** What they have there. */
    walletText: formatKes(record.wallet_balance_cents ?? 0),
    otherPhone,
    paysFromOther,
    answerTo: (field: string) => answers.find(([asked]) => asked.test(field))?.[1],
  }
}

/** What was taken from somebody who would rather have paid otherwise. */
export function againstTheirWill(
  world: World,
  { id, phone }: Person,
  { paysFromWallet, otherPhone }: Mind,
  since: number,
): string | null {
  const byWallet = world.walletMoves.some(
    ({ personId, type, at }) => personId === id && type === 'booking_payment' && at > since,
  )
  if (byWallet && !paysFromWallet) return 'the wallet has paid, though that was switched off'
  const stranger = [...world.attempts.values()].find(
    ({ payerId, by, phone: asked }) =>
      payerId === id && by === 'mpesa' && asked !== phone && asked !== otherPhone,
  )
  return stranger ? `${stranger.phone} was asked for what ${phone} pays` : null
}
