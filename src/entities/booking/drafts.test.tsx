import { act, renderHook } from '@testing-library/react-native'

import { forgetPersonalChoices } from '@/core/cache/personalChoices'
import { storage } from '@/core/device/storage'
import { DAY_MS, HOUR_MS } from '@/rules'

const KEY = 'zuvo.booking-drafts'
const NOW = Date.now()

const draft = (listingId: string, changes = {}) => ({
  kind: 'hourly' as const,
  listingId,
  title: 'Five-a-side',
  startAt: new Date(NOW + HOUR_MS).toISOString(),
  totalCents: 100_000,
  params: { listingId },
  ...changes,
})

test('drafts outlive the app, but not the person', async () => {
  const left = [
    { ...draft('left'), key: 'hourly:left', savedAt: NOW },
    { ...draft('old'), key: 'hourly:old', savedAt: NOW - 7 * DAY_MS },
  ]
  await forgetPersonalChoices('Asha')
  await storage.set(KEY, JSON.stringify(left))
  // The store reads what is left on the phone when it is loaded.
  const { clearDraft, saveDraft, useBookingDrafts } =
    jest.requireActual<typeof import('./drafts')>('./drafts')
  const { result } = renderHook(() => useBookingDrafts(NOW))
  const change = async (...changes: (() => void)[]) => {
    await act(async () => changes.forEach((make) => make()))
    return result.current.map(({ listingId, totalCents }) => `${listingId} ${totalCents / 100}`)
  }

  // Saved before the phone has answered.
  expect(await change(() => saveDraft(draft('new')))).toEqual(['new 1000', 'left 1000'])
  expect(
    await change(
      () => saveDraft(draft('left')),
      () => saveDraft(draft('over', { startAt: new Date(NOW).toISOString() })),
    ),
  ).toEqual(['new 1000', 'left 1000'])
  expect(await change(() => saveDraft(draft('left', { totalCents: 90_000 })))).toEqual([
    'left 900',
    'new 1000',
  ])
  expect(await change(() => clearDraft('hourly', 'new'))).toEqual(['left 900'])
  const more = ['a', 'b', 'c', 'd', 'e'].map((id) => () => saveDraft(draft(id)))
  expect(await change(...more)).toEqual(['e 1000', 'd 1000', 'c 1000', 'b 1000', 'a 1000'])
  expect(JSON.parse((await storage.get(KEY)) ?? '')).toHaveLength(5)

  await act(() => forgetPersonalChoices('Brian'))
  expect(await change()).toEqual([])
  expect(await storage.get(KEY)).toBeNull()
})
