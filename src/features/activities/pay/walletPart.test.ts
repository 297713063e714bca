import { act, renderHook } from '@testing-library/react-native'

import { forgetPersonalChoices } from '@/core/cache/personalChoices'
import { storage } from '@/core/device/storage'
import { kes } from '@/rules'

const KEY = 'zuvo.wallet-parts'

test('what the wallet has paid outlives the app until the hold ends, but not the person', async () => {
  await forgetPersonalChoices('Asha')
  const left = { cents: kes(1250), until: Date.now() + 60_000 }
  const over = { cents: kes(800), until: Date.now() - 1 }
  await storage.set(
    KEY,
    JSON.stringify([
      { ...left, of: 'yoga' },
      { ...over, of: 'boxing' },
    ]),
  )
  // What is left on the phone is read when the module is loaded.
  const { useKeptWalletPart } = jest.requireActual<typeof import('./walletPart')>('./walletPart')
  const open = async (of: string) => {
    const { result } = renderHook(() => useKeptWalletPart(of))
    await act(async () => {})
    return { paid: () => result.current[0]?.cents, keep: result.current[1] }
  }
  const [yoga, boxing] = [await open('yoga'), await open('boxing')]
  expect([yoga.paid(), boxing.paid()]).toEqual([kes(1250), undefined])

  await act(async () => boxing.keep({ cents: kes(100) }))
  expect([yoga.paid(), boxing.paid()]).toEqual([kes(1250), kes(100)])
  await act(async () => boxing.keep())
  expect(JSON.parse((await storage.get(KEY)) ?? '')).toMatchObject([{ of: 'yoga' }])

  await act(() => forgetPersonalChoices('Brian'))
  expect(yoga.paid()).toBeUndefined()
  expect(await storage.get(KEY)).toBeNull()
})
