/*
 * Defines what can be chosen when browsing and keeps the choice in the phone's storage. The option
 * tables are both the source of the types and the measure for what is read back, so an option
 * added there is accepted everywhere at once. The hook starts from the usual choice, reads the
 * stored one after mounting and then reports isRead.
 */
import { useEffect, useState } from 'react'

import { storage } from '@/core/device/storage'

export const HAPPENING_KINDS = [
  { key: 'all', label: 'Everything', one: 'thing', many: 'things' },
  { key: 'event', label: '🎉 Events', one: 'event', many: 'events' },
  { key: 'adventure', label: '🥾 Adventures', one: 'adventure', many: 'adventures' },
  { key: 'class', label: '🧘 Classes', one: 'class', many: 'classes' },
  { key: 'game', label: '⚽ Games · need players', one: 'game', many: 'games' },
  { key: 'match', label: '🏟️ Matches', one: 'match', many: 'matches' },
  { key: 'league', label: '🏆 Leagues', one: 'league', many: 'leagues' },
] as const

export const DAY_WINDOWS = [
  { days: 2, label: 'Today & tomorrow' },
  { days: 7, label: 'This week' },
  { days: 30, label: 'Next 30 days' },
] as const

/** 0 is anywhere. */
export const RADIUS_CHOICES_KM = [30, 50, 100, 0] as const

export type KindKey = (typeof HAPPENING_KINDS)[number]['key']

export type HappeningChoice = {
  kind: KindKey
  days: (typeof DAY_WINDOWS)[number]['days']
  radius: (typeof RADIUS_CHOICES_KM)[number]
  view: 'list' | 'map'
}

export const USUAL: HappeningChoice = { kind: 'all', days: 7, radius: 30, view: 'list' }

const KEY = 'zuvo.happening.filters'

/** Each field counts for itself: what this build doesn't offer is left as usual. */
export function readChoice(text: string | null): HappeningChoice {
  let stored: Partial<Record<keyof HappeningChoice, unknown>> = {}
  try {
    // Object() turns a stored null or a bare number into an object, so that reading fields from it
    // can't throw.
    stored = Object(JSON.parse(text ?? '{}'))
  } catch {
    // As if nothing had been stored.
  }
  // Only null and undefined fall back, so a stored radius of 0 is kept.
  return {
    kind: HAPPENING_KINDS.find(({ key }) => key === stored.kind)?.key ?? USUAL.kind,
    days: DAY_WINDOWS.find(({ days }) => days === stored.days)?.days ?? USUAL.days,
    radius: RADIUS_CHOICES_KM.find((km) => km === stored.radius) ?? USUAL.radius,
    view: stored.view === 'map' ? 'map' : 'list',
  }
}

/** What somebody looks for, kept on the phone from one visit to the next. */
export function useHappeningChoice() {
  const [choice, setChoice] = useState(USUAL)
  const [isRead, setIsRead] = useState(false)

  // isRead turns true after a failed read as well; otherwise a screen waiting for it would stay
  // blank.
  useEffect(() => {
    storage
      .get(KEY)
      .then((text) => setChoice(readChoice(text)))
      .catch(() => {})
      .finally(() => setIsRead(true))
  }, [])

  // Meant for use once isRead is true, as a read that ends later would replace the change. The
  // state doesn't wait for the write: if that fails, the choice still holds for this visit.
  const change = (changes: Partial<HappeningChoice>) => {
    const next = { ...choice, ...changes }
    setChoice(next)
    void storage.set(KEY, JSON.stringify(next)).catch(() => {})
  }
  return { choice, change, isRead }
}
