import { useEffect } from 'react'

import { serverNow } from '@/core/api/serverClock'
import { whenForgotten } from '@/core/cache/personalChoices'
import { storage } from '@/core/device/storage'
import { shared, useShared } from '@/core/shared'
import { PASS_HOLD_MS } from '@/rules'

/**
 * What the wallet was asked for. While its answer is missing, it has paid once no more than
 * `leftCents` are in it.
 */
export type WalletPart = { cents: number; leftCents?: number }

/*
 * Of passes and packs, the server's record doesn't tell what the wallet has paid. So the phone
 * keeps that, until the rest is paid or the hold ends and the wallet has its money back.
 */

type KeptPart = WalletPart & { of: string; until: number }

const STORAGE_KEY = 'zuvo.wallet-parts'

const parts = shared<readonly KeptPart[]>([])

const isHeld = ({ until }: KeptPart) => until > serverNow()

/** Every change waits for this, or one of the two would wipe the other. */
const stored = storage
  .get(STORAGE_KEY)
  .then((text) => parts.set((JSON.parse(text ?? '[]') as KeptPart[]).filter(isHeld)))
  .catch(() => {})

whenForgotten(() => void stored.then(() => parts.set([])))

async function keep(of: string, part?: WalletPart) {
  await stored
  const others = parts.get().filter((one) => one.of !== of && isHeld(one))
  parts.set(part ? [...others, { ...part, of, until: serverNow() + PASS_HOLD_MS }] : others)
  await storage.set(STORAGE_KEY, JSON.stringify(parts.get())).catch(() => {})
}

/** A state that outlives the app, for one thing that is paid for. Set again, it is kept for longer. */
export function useKeptWalletPart(of: string) {
  const part = useShared(parts).find((one) => one.of === of)
  const until = part?.until
  useEffect(() => {
    if (until === undefined) return
    const timer = setTimeout(() => void keep(of), until - serverNow())
    return () => clearTimeout(timer)
  }, [of, until])
  return [part, (next?: WalletPart) => void keep(of, next)] as const
}
