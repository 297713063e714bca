import type { CompanyMember } from '@/core/api/records/company'
import { joined } from '@/core/format/lines'
import { COMPANY_BULK_MAX, parseInviteRows } from '@/rules'

/** What became of a sheet: the reply of POST …/members/bulk. */
export type SheetResult = {
  invited: number
  alreadyMembers: number
  /** Lines count from 1. */
  problems: { line: number; reason: string }[]
}

const REASONS: Record<string, string> = {
  INVALID_EMAIL: 'not an email',
  DUPLICATE: 'listed twice',
  INVALID_ROLE: 'unknown role',
  INVALID_LIMIT: 'bad limit',
  TOO_MANY: `over ${COMPANY_BULK_MAX}`,
}
const MOST_TOLD = 6

export function resultText({ invited, alreadyMembers, problems }: SheetResult): string {
  const told = problems
    .slice(0, MOST_TOLD)
    .map(({ line, reason }) => `line ${line} (${REASONS[reason] ?? reason})`)
  const more = problems.length > MOST_TOLD ? '…' : ''
  return joined(
    `${invited} invited`,
    alreadyMembers > 0 && `${alreadyMembers} already in the company`,
    problems.length > 0 && `${problems.length} skipped: ${told.join(', ')}${more}`,
  )
}

/** A line that names the columns is neither a person nor a mistake. */
const isHeader = (line: string) => {
  const { rows, errors } = parseInviteRows(line)
  return rows.length === 0 && errors.length === 0
}

/** What is still to be put right, below the names of its columns. Whoever is listed twice is invited. */
export function linesLeft(text: string, { invited, problems }: SheetResult): string {
  if (invited === 0) return text
  const lines = text.split(/\r\n|\r|\n/)
  const left = problems
    .filter(({ reason }) => reason !== 'DUPLICATE')
    .flatMap(({ line }) => lines[line - 1] ?? [])
  const first = lines.find((line) => line.trim()) ?? ''
  const whole = left.length > 0 && isHeader(first) ? [first, ...left] : left
  return [...new Set(whole)].join('\n')
}

/** What has become of a sheet whose answer got lost, if all whom it names are in the company by now. */
export function arrived(
  text: string,
  before: readonly CompanyMember[],
  now: readonly CompanyMember[],
): SheetResult | undefined {
  const { rows, errors } = parseInviteRows(text)
  const emailsOf = (members: readonly CompanyMember[]) =>
    new Set(members.map(({ email }) => email?.toLowerCase()))
  const [known, present] = [emailsOf(before), emailsOf(now)]
  if (!rows.every(({ email }) => present.has(email))) return undefined
  const alreadyMembers = rows.filter(({ email }) => known.has(email)).length
  return { invited: rows.length - alreadyMembers, alreadyMembers, problems: errors }
}
