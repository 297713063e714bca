/** How people and companies are named with an "@", and a company's line and website. */
import { handleForm } from './internal/handleForm'

export { HANDLE_LENGTH, handleIn } from './internal/handleForm'

/** Nobody may pass for the platform, or take a word that addresses a whole group. */
export const RESERVED_HANDLES = [
  'zuvo',
  'admin',
  'support',
  'help',
  'ops',
  'system',
  'team',
  'everyone',
  'all',
  'here',
  'me',
] as const

/** Days until a handle can be changed again. */
export const HANDLE_CHANGE_COOLDOWN_DAYS = 14

/** The handle as it is stored, or null when it can't be one. Teams have no reserved words. */
export function normalizeUserHandle(typed: string): string | null {
  const handle = handleForm(typed)
  return handle && !(RESERVED_HANDLES as readonly string[]).includes(handle) ? handle : null
}

const BASE_MAX = 24

/** A first handle for a new person: "Wanjirũ Mwangi Otieno" is wanjiru_mwangi. */
export function handleBaseFromName(name?: string | null): string {
  const words = (name ?? '')
    .normalize('NFKD')
    .replace(/[\u0300-\u036f]/g, '')
    .toLowerCase()
    .split(/[^a-z0-9]+/)
    .filter((word) => word !== '')

  let base = words.slice(0, 2).join('_').slice(0, BASE_MAX).replace(/_$/, '')
  if (base === '') base = 'player'
  else if (!/^[a-z]/.test(base)) base = `player_${base}`.slice(0, BASE_MAX)
  if (base.length < 3) base += '_ke'
  return normalizeUserHandle(base) ?? `${base}_1`
}

/** Who is mentioned in a text, each once. The "@" of an e-mail address mentions nobody. */
export function extractMentions(text: string): string[] {
  const handles = [...text.matchAll(/(?:^|[^a-z0-9_@])@([a-z0-9_]+)/gi)]
    .map(([, handle = '']) => normalizeUserHandle(handle))
    .filter((handle) => handle !== null)
  return [...new Set(handles)]
}

/** Characters */
export const COMPANY_BIO_MAX = 160
export const COMPANY_WEBSITE_MAX = 200

const HOST = /^(?:[a-z0-9]+(?:-+[a-z0-9]+)*\.)+[a-z]{2,24}(?::\d{2,5})?$/

/** " Example.co.ke/Shop/ " is https://example.co.ke/Shop. Null when it's no web address. */
export function normalizeWebsite(typed: string): string | null {
  const text = typed.trim()
  if (/\s/.test(text) || [...text].length > COMPANY_WEBSITE_MAX) return null

  const hasScheme = /^[a-z][a-z0-9+.-]*:\/\//i.test(text)
  const [, scheme = '', host = '', rest = ''] =
    /^(https?):\/\/([^/?#]*)(.*)$/i.exec(hasScheme ? text : `https://${text}`) ?? []
  // A host with "user@" in front can pose as another site; the pattern has no room for it.
  if (!HOST.test(host.toLowerCase())) return null

  const address = `${scheme.toLowerCase()}://${host.toLowerCase()}${rest}`.replace(/\/$/, '')
  return [...address].length > COMPANY_WEBSITE_MAX ? null : address
}

/** https://www.example.co.ke/ reads example.co.ke. */
export const websiteLabel = (address: string): string =>
  address
    .replace(/^https?:\/\//i, '')
    .replace(/^www\./i, '')
    .replace(/\/$/, '')
