import { storage } from '@/core/device/storage'
import { shared, useShared } from '@/core/shared'

const KEY = 'zuvo.balance.visible'

/** Stands in place of an amount while balances are hidden. */
export const HIDDEN_BALANCE = 'KES ••••••'

/** Hidden until the person asks, since phones are looked at over shoulders. */
const visible = shared(false)

storage.get(KEY).then(
  (stored) => stored === '1' && visible.set(true),
  () => {},
)

function toggle() {
  visible.set(!visible.get())
  storage.set(KEY, visible.get() ? '1' : '0').catch(() => {})
}

/** One switch for every balance in the app: whether they show, and how to turn that round. */
export const useBalanceVisible = () => [useShared(visible), toggle] as const
