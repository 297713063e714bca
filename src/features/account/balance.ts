import { useSyncExternalStore } from 'react'

import { storage } from '@/core/device/storage'

const KEY = 'zuvo.balance.visible'

/** Stands in place of an amount while balances are hidden. */
export const HIDDEN_BALANCE = 'KES ••••••'

/** Hidden until the person asks, since phones are looked at over shoulders. */
let visible = false
const listeners = new Set<() => void>()

function show(next: boolean) {
  visible = next
  listeners.forEach((listener) => listener())
}

storage.get(KEY).then(
  (stored) => stored === '1' && show(true),
  () => {},
)

function toggle() {
  show(!visible)
  storage.set(KEY, visible ? '1' : '0').catch(() => {})
}

function subscribe(listener: () => void) {
  listeners.add(listener)
  return () => listeners.delete(listener)
}

/** One switch for every balance in the app: whether they show, and how to turn that round. */
export const useBalanceVisible = () =>
  [useSyncExternalStore(subscribe, () => visible), toggle] as const
