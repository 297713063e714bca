import { phoneLanguage } from '@/core/device/phoneLanguage'
import { storage } from '@/core/device/storage'
import { shared, useShared } from '@/core/shared'

import { SW } from './sw'

export const LANGUAGES = [
  { key: 'en', label: 'English' },
  { key: 'sw', label: 'Kiswahili' },
] as const

type Lang = (typeof LANGUAGES)[number]['key']

type Values<Name extends string = string> = Record<Name, string | number>

/** 'from' | 'to' of "{from} to {to}". */
type NamesIn<Text extends string> = Text extends `${string}{${infer Name}}${infer Rest}`
  ? Name | NamesIn<Rest>
  : never

/** Takes an English text and a value for each name in it: `t('{n} results', { n: 3 })`. */
export type Translate = <Text extends string>(
  text: Text,
  ...values: [NamesIn<Text>] extends [never] ? [] : [Values<NamesIn<Text>>]
) => string

const KEY = 'zuvo.lang'

const isLang = (value: unknown): value is Lang => value === 'en' || value === 'sw'

function deviceLang(): Lang {
  try {
    return phoneLanguage()?.toLowerCase().startsWith('sw') ? 'sw' : 'en'
  } catch {
    return 'en'
  }
}

const current = shared(deviceLang())
/** How often a language was chosen in this run: a slow read must not undo a choice. */
let choices = 0

const readStored = () => storage.get(KEY).catch(() => null)
const store = (lang: Lang) => void storage.set(KEY, lang).catch(() => {})

// The screen doesn't wait for the stored choice; it is drawn again if that differs.
void readStored().then((stored) => {
  if (!isLang(stored) || stored === current.get()) return
  if (choices === 0) current.set(stored)
  else store(current.get())
})

export const getLang = current.get

export function setLang(lang: Lang) {
  choices += 1
  if (lang === current.get()) return
  store(lang)
  current.set(lang)
}

/** Takes the account's language, unless one was ever chosen on this phone. */
export async function adoptAccountLang(lang: unknown) {
  if (!isLang(lang)) return
  const choicesBefore = choices
  const stored = await readStored()
  if (!stored && choices === choicesBefore) setLang(lang)
}

const fill = (text: string, values: Values) =>
  text.replace(/\{(\w+)\}/g, (placeholder, name: string) =>
    Object.hasOwn(values, name) ? String(values[name]) : placeholder,
  )

const translatorOf =
  (words: Readonly<Record<string, string>>): Translate =>
  (text: string, values?: Values) => {
    const translated = (Object.hasOwn(words, text) && words[text]) || text
    return values ? fill(translated, values) : translated
  }

const translators: Partial<Record<Lang, Translate>> = {}

/** Makes it when it is first needed, so that nobody’s first screen waits for words they don’t read. */
const translatorFor = (lang: Lang) => (translators[lang] ??= translatorOf(lang === 'sw' ? SW : {}))

/** For code outside components; a component takes `useT`, which draws it again on a change. */
export const t: Translate = (text, ...values) => translatorFor(getLang())(text, ...values)

export const useLang = () => useShared(current)

export const useT = () => translatorFor(useLang())
