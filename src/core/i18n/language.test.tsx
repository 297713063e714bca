import { act, render, screen } from '@testing-library/react-native'
import type * as Localization from 'expo-localization'
import { Text } from 'react-native'

import type * as Storage from '@/core/device/storage'

import type * as Language from './language'
import { setLang, t, useT } from './language'
import { SW } from './sw'

const settled = () => new Promise((resolve) => setTimeout(resolve, 0))

/** A new run of the app on a phone with this locale, with this choice stored by earlier runs. */
async function startApp({ locale = 'en-KE', stored }: { locale?: string; stored?: string }) {
  jest.resetModules()
  const localization = jest.requireActual<typeof Localization>('expo-localization')
  const [device] = localization.getLocales()
  jest.spyOn(localization, 'getLocales').mockReturnValue([{ ...device, languageTag: locale }])
  const { storage } = jest.requireActual<typeof Storage>('@/core/device/storage')
  if (stored) await storage.set('zuvo.lang', stored)
  const app = jest.requireActual<typeof Language>('./language')
  return { ...app, stored: () => storage.get('zuvo.lang') }
}

describe('at start', () => {
  test.each([
    ['sw-KE', undefined, 'sw', 'sw'],
    ['en-KE', undefined, 'en', 'en'],
    ['en-KE', 'sw', 'en', 'sw'],
    ['sw-KE', 'en', 'sw', 'en'],
    ['en-KE', 'fr', 'en', 'en'],
  ])('%s with %s stored begins in %s and stays in %s', async (locale, stored, first, then) => {
    const app = await startApp({ locale, stored })
    expect(app.getLang()).toBe(first)
    await settled()
    expect(app.getLang()).toBe(then)
  })

  test.each(['en', 'sw'] as const)('choosing %s wins over a slow read', async (choice) => {
    const app = await startApp({ stored: choice === 'en' ? 'sw' : 'en' })
    app.setLang(choice)
    await settled()
    expect(app.getLang()).toBe(choice)
    expect(await app.stored()).toBe(choice)
  })
})

describe('the account’s language', () => {
  test('is taken, and kept, on a phone where none was chosen', async () => {
    const app = await startApp({})
    await app.adoptAccountLang('sw')
    expect(app.getLang()).toBe('sw')
    expect(await app.stored()).toBe('sw')
  })

  test.each([
    ['sw', 'en'],
    ['fr', undefined],
    [undefined, undefined],
  ])('%s changes nothing with %s stored', async (lang, stored) => {
    const app = await startApp({ stored })
    await app.adoptAccountLang(lang)
    expect(app.getLang()).toBe('en')
    expect(await app.stored()).toBe(stored ?? null)
  })

  test('gives way to a choice made meanwhile', async () => {
    const app = await startApp({ locale: 'sw-KE' })
    const adopting = app.adoptAccountLang('sw')
    app.setLang('en')
    await adopting
    expect(app.getLang()).toBe('en')
  })
})

describe('translating', () => {
  afterEach(() => act(() => setLang('en')))

  test('fills placeholders, and leaves texts and names that it doesn’t know', () => {
    expect(t('{n} results', { n: 3 })).toBe('3 results')
    setLang('sw')
    expect(t('{n} results', { n: 3 })).toBe('Matokeo 3')
    // @ts-expect-error `n` isn't in the text, and `to` has no value.
    expect(t('Code sent to {to}.', { n: 3 })).toBe('Msimbo umetumwa kwa {to}.')
    // @ts-expect-error There is nothing to fill.
    expect(t('Sign in', { n: 3 })).toBe('Ingia')
    // @ts-expect-error `n` has no value.
    expect(t('{n} results')).toBe('Matokeo {n}')
    expect(t('Starting price (all-in)')).toBe('Starting price (all-in)')
    expect(t('constructor')).toBe('constructor')
  })

  test('draws a screen again when the language changes, and only then gives it another `t`', () => {
    const given = new Set<ReturnType<typeof useT>>()
    function Title({ size }: { size: number }) {
      const t = useT()
      given.add(t)
      return <Text style={{ fontSize: size }}>{t('Sign in')}</Text>
    }
    render(<Title size={12} />)
    screen.rerender(<Title size={14} />)
    expect(given.size).toBe(1)
    act(() => setLang('sw'))
    expect(screen.getByText('Ingia')).toBeTruthy()
    expect(given.size).toBe(2)
  })

  test('no Kiswahili text loses or invents a placeholder', () => {
    const placeholders = (text: string) => (text.match(/\{\w+\}/g) ?? []).sort()
    for (const [english, kiswahili] of Object.entries(SW)) {
      expect([english, placeholders(kiswahili)]).toEqual([english, placeholders(english)])
    }
  })
})
