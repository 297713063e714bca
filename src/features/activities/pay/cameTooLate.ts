import { tell } from '@/core/ui/dialog'

/**
 * Whether money has arrived for something that can't be had any more. It is in the payer's wallet
 * then, and they are told. `isDue` asks whether there is still something to pay.
 */
export async function cameTooLate(isDue: () => Promise<boolean>): Promise<boolean> {
  // Nobody is told so on a guess: the notification comes all the same.
  const isTooLate = await isDue().catch(() => false)
  if (isTooLate) void tell('Your payment came too late', 'The money is in your ZUVO wallet.')
  return isTooLate
}
