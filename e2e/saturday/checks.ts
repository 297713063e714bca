import { setTimeout as wait } from 'node:timers/promises'
import type { Locator, Page } from 'playwright-core'

import { press } from '../journey'

/* What several chapters check of the day: the money, and what people are told. */

/** The first shillings that stand somewhere, or after these words there: "KES 1,250" is 1250. */
export async function amountIn(place: Locator, after = '') {
  const words = await place.filter({ visible: true }).first().innerText()
  const [, amount] = /KES\s([\d,]+)/.exec(words.slice(words.indexOf(after))) ?? []
  return Number(amount?.replaceAll(',', ''))
}

/** What stands beside or below these words. */
export const besides = (phone: Page, words: string, levels = '..') =>
  phone.getByText(words, { exact: true }).filter({ visible: true }).locator(levels)

/** What somebody has spent or earned this month is one of the first things in their insights. */
export const ofMonth = (phone: Page, what: 'Spent' | 'Earned') =>
  phone.getByText(`${what} in Jul`).locator('..')

export function agree(what: string, shown: number, expected: number) {
  if (shown !== expected) throw new Error(`${what}: KES ${shown}, and not KES ${expected}`)
}

const PATIENCE_MS = 20_000

/** Compares an amount with what was paid by day. A screen may still show what it knew before. */
export async function checkAmount(what: string, place: Locator, expected: number) {
  const until = Date.now() + PATIENCE_MS
  let shown = await amountIn(place)
  while (shown !== expected && Date.now() < until) {
    await wait(200)
    shown = await amountIn(place)
  }
  agree(what, shown, expected)
}

/** Opens the page of the receipt of the booking in front. */
export async function openReceipt(phone: Page) {
  const opening = phone.waitForEvent('popup')
  await press(phone, 'View / print receipt')
  return opening
}
