/*
 * Puts forms into storage before the module under test is loaded, then follows them through
 * reading, changing and a change of person. The module is therefore required inside the test, not
 * imported above.
 */
import { forgetPersonalChoices } from '@/core/cache/personalChoices'
import { storage } from '@/core/device/storage'
import { DAY_MS } from '@/rules'

test('what was typed outlives the app for a week, but not the person', async () => {
  await forgetPersonalChoices('Asha')
  const old = { typed: { title: 'Old' }, at: Date.now() - 8 * DAY_MS }
  const left = {
    typed: { title: 'Hike' },
    sent: { body: { title: 'Hik' }, isMade: false },
    at: Date.now() - DAY_MS,
  }
  await storage.set('zuvo.forms', JSON.stringify({ event: old, adventure: left }))
  // What is left on the phone is read when the module is loaded.
  const { keepForm, keptForm } = jest.requireActual<typeof import('./keptForms')>('./keptForms')

  // Eight days exceed the limit of seven.
  expect(await keptForm('event')).toEqual({})
  await keepForm('adventure', { typed: { title: 'Hikes' } })
  // `keepForm` merges the new part into the kept form, so `sent` survives a change of `typed`.
  expect(await keptForm('adventure')).toMatchObject({ typed: { title: 'Hikes' }, sent: left.sent })

  await keepForm('class', left)
  await forgetPersonalChoices('Brian')
  expect(await keptForm('class')).toEqual({})
  expect(await storage.get('zuvo.forms')).toBeNull()
})
