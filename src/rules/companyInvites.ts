/** Inviting people to a company, one at a time or many at once from a pasted sheet. */
import { COMPANY_ROLES, type CompanyRole } from './companies'
import { CENTS_PER_KES } from './money'

/** How long an invitation stays open. */
export const COMPANY_INVITE_TTL_DAYS = 14
export const COMPANY_INVITE_REMINDER_DAYS = 3
/** People accepted from one sheet. */
export const COMPANY_BULK_MAX = 500

/** The sheet that is offered as a pattern. */
export const COMPANY_INVITE_TEMPLATE_CSV = `email,name,department,role,per_booking_limit,monthly_limit
amina.otieno@company.example,Amina Otieno,Sales,booker,3000,15000
brian.mwangi@company.example,Brian Mwangi,Finance,finance,,
grace.chebet@company.example,Grace Chebet,Operations,admin,,
`

export const COMPANY_INVITE_COLUMNS = [
  {
    column: 'email',
    required: true,
    help: 'Their work email — the private join link goes here.',
  },
  { column: 'name', required: false, help: 'How they show on statements until they join.' },
  {
    column: 'department',
    required: false,
    help: 'Groups spend on statements and insights (e.g. Sales).',
  },
  { column: 'role', required: false, help: 'booker (default), finance or admin.' },
  {
    column: 'per_booking_limit',
    required: false,
    help: 'Most they can spend on one booking, in KES. Empty = the company default.',
  },
  {
    column: 'monthly_limit',
    required: false,
    help: 'Most they can spend a month, in KES. Empty = the company default.',
  },
] as const

type Invitee = {
  email: string
  name: string | null
  department: string | null
  role: CompanyRole
  /** Null: the company's default holds. */
  bookingLimitCents: number | null
  monthlyLimitCents: number | null
}

/** Lines count from 1, blank ones too, as an editor shows them. */
export type InviteRow = Invitee & { line: number }

export type InviteError = {
  line: number
  value: string
  reason: 'INVALID_EMAIL' | 'DUPLICATE' | 'TOO_MANY' | 'INVALID_ROLE' | 'INVALID_LIMIT'
}

/**
 * Reads what an admin pasted: a sheet with a header line, or e-mail addresses in any arrangement.
 * What can't be used is listed with its line, and the rest is still read.
 */
export function parseInviteRows(text: string): { rows: InviteRow[]; errors: InviteError[] } {
  const rows: InviteRow[] = []
  const errors: InviteError[] = []
  const accepted = new Set<string>()

  const problemWith = (email: string): InviteError['reason'] | null => {
    if (!isEmail(email)) return 'INVALID_EMAIL'
    if (accepted.has(email)) return 'DUPLICATE'
    return rows.length >= COMPANY_BULK_MAX ? 'TOO_MANY' : null
  }
  const offer = (line: number, person: Invitee) => {
    const reason = problemWith(person.email)
    if (reason) {
      errors.push({ line, value: person.email, reason })
    } else {
      accepted.add(person.email)
      rows.push({ line, ...person })
    }
  }

  const lines = text
    .replace(/^\uFEFF/, '')
    .split(/\r\n|\r|\n/)
    .map((content, index) => ({ line: index + 1, content }))
    .filter(({ content }) => content.trim() !== '')

  const sheet = readHeader(lines[0]?.content ?? '')
  if (!sheet) {
    for (const { line, content } of lines) {
      for (const email of addressesIn(content)) offer(line, { ...NOTHING_KNOWN, email })
    }
    return { rows, errors }
  }

  for (const { line, content } of lines.slice(1)) {
    const cells = cellsOf(content, sheet.delimiter)
    const cell = (field: Field) => cells[sheet.fields.indexOf(field)] ?? ''

    const typedRole = cell('role').toLowerCase() || 'booker'
    const role = COMPANY_ROLES.find((known) => known === typedRole)
    const bookingLimitCents = readLimit(cell('bookingLimit'))
    const monthlyLimitCents = readLimit(cell('monthlyLimit'))

    if (!role) {
      errors.push({ line, value: typedRole, reason: 'INVALID_ROLE' })
    } else if (bookingLimitCents === 'unreadable' || monthlyLimitCents === 'unreadable') {
      errors.push({ line, value: content.trim(), reason: 'INVALID_LIMIT' })
    } else {
      offer(line, {
        email: bareAddress(cell('email')),
        name: firstCharacters(cell('name'), 120) || null,
        department: firstCharacters(cell('department'), 60) || null,
        role,
        bookingLimitCents,
        monthlyLimitCents,
      })
    }
  }
  return { rows, errors }
}

const NOTHING_KNOWN: Omit<Invitee, 'email'> = {
  name: null,
  department: null,
  role: 'booker',
  bookingLimitCents: null,
  monthlyLimitCents: null,
}

// The sheet

type Field = 'email' | 'name' | 'department' | 'role' | 'bookingLimit' | 'monthlyLimit'

const FIELD_OF_COLUMN = new Map<string, Field>([
  ['email', 'email'],
  ['e-mail', 'email'],
  ['work email', 'email'],
  ['name', 'name'],
  ['full name', 'name'],
  ['department', 'department'],
  ['dept', 'department'],
  ['role', 'role'],
  ['per_booking_limit', 'bookingLimit'],
  ['per booking limit', 'bookingLimit'],
  ['booking_limit', 'bookingLimit'],
  ['monthly_limit', 'monthlyLimit'],
  ['monthly limit', 'monthlyLimit'],
  ['per month', 'monthlyLimit'],
])

/** What each column fills, or null when the line is no header but people already. */
function readHeader(line: string) {
  const delimiter = line.includes('\t')
    ? '\t'
    : line.includes(';') && !line.includes(',')
      ? ';'
      : ','
  const cells = cellsOf(line, delimiter)
  const fields = cells.map((cell) => FIELD_OF_COLUMN.get(cell.toLowerCase()))

  const isHeader = fields.some(Boolean) && !cells.some((cell) => isEmail(bareAddress(cell)))
  return isHeader ? { delimiter, fields } : null
}

/** In double quotes a delimiter is plain text, and a doubled quote stands for one. */
function cellsOf(line: string, delimiter: string): string[] {
  const cells: string[] = []
  let cell = ''
  let quoted = false

  for (let at = 0; at < line.length; at++) {
    const character = line.charAt(at)
    if (character === '"') {
      if (quoted && line[at + 1] === '"') {
        cell += '"'
        at++
      } else {
        quoted = !quoted
      }
    } else if (character === delimiter && !quoted) {
      cells.push(cell)
      cell = ''
    } else {
      cell += character
    }
  }
  cells.push(cell)
  return cells.map((content) => content.trim())
}

/**
 * Cents, from a number of shillings as people write it: "3000", "KES 3,000", "Ksh. 3,000/-".
 * Null when there is none. A limit read wrongly would let people spend too much or nothing at
 * all, so what isn't plainly an amount ("-500", "3k", "1.2.3") is sent back.
 */
function readLimit(text: string): number | null | 'unreadable' {
  if (/^(none|no limit|n\/a|[-–—])?$/i.test(text)) return null
  if (/[-–−]\s*[\d.]|\d\s*[km]\b/i.test(text)) return 'unreadable'

  // A word goes with its full stop, or "Ksh. 3,000" would be the fraction ".3000".
  const digits = text.replace(/[a-z]+\.?/gi, '').replace(/[^\d.]/g, '')
  const cents = Math.round(digits === '' ? NaN : Number(digits)) * CENTS_PER_KES
  return Number.isSafeInteger(cents) ? cents : 'unreadable'
}

const firstCharacters = (text: string, count: number): string =>
  Array.from(text).slice(0, count).join('')

// Addresses

/**
 * In a list copied from a mail program ("Asha M <asha@example.co>; Ben <ben@example.co>") the
 * words without an "@" are names, not addresses gone wrong.
 */
function addressesIn(line: string): string[] {
  const words = line.split(/[\s,;"]+/).filter(Boolean)
  const withNames = /<[^<>@]*@[^<>]*>/.test(line)
  return words.filter((word) => !withNames || word.includes('@')).map(bareAddress)
}

/** "Asha M <asha@example.co>" without the name and the brackets. */
const bareAddress = (text: string): string =>
  (/<([^<>]*)>/.exec(text)?.[1] ?? text).trim().toLowerCase()

/** Loose on purpose: whether a company's own address exists shows when the invitation arrives. */
const isEmail = (text: string): boolean =>
  text.length <= 254 && /^[^\s,;"<>@]+@[^\s,;"<>@]+\.[^\s,;"<>@]+$/.test(text)
