import type { Enquiry } from '@/core/api/records/enquiry'
import { formatTime, momentOf } from '@/core/format/dates'
import { amountText, readAmount } from '@/core/format/money'
import { goneText } from '@/core/forms/chosenTime'
import {
  DEFAULT_QUOTE_VALIDITY_HOURS,
  eatDateOf,
  HOUR_MS,
  MIN_QUOTE_CENTS,
  quoteItemPresets,
  type DateText,
} from '@/rules'

import { isCharter } from '../../enquiryText'

/** A line of a quote, as it is typed. */
export type Line = { key: number; label: string; amount: string }

/** Another time than was asked for. */
export type OtherTime = { date: DateText; hour: number; hours: number }

export type QuoteDraft = {
  lines: Line[]
  notes: string
  validHours: number
  isOtherTime: boolean
  time: OtherTime
}

export const presetsFor = (e: Enquiry) => quoteItemPresets(isCharter(e))

/** What the form for a first quote begins with, or for the next version of one. */
export function draftFor(e: Enquiry): QuoteDraft {
  const { quote } = e
  const [firstPreset = ''] = presetsFor(e)
  const items = quote?.items.length
    ? quote.items
    : [{ label: firstPreset, amountCents: quote?.amountCents }]
  const start = quote?.startDatetime ?? e.startDatetime
  const end = quote?.endDatetime ?? e.endDatetime
  return {
    lines: items.map(({ label, amountCents }, key) => ({
      key,
      label,
      amount: amountText(amountCents),
    })),
    notes: quote?.notes ?? '',
    validHours: DEFAULT_QUOTE_VALIDITY_HOURS,
    isOtherTime: Boolean(quote?.startDatetime),
    time: {
      date: eatDateOf(new Date(start)),
      hour: parseInt(formatTime(start), 10),
      hours: Math.max(1, Math.round((Date.parse(end) - Date.parse(start)) / HOUR_MS)),
    },
  }
}

export function spanOf({ date, hour, hours }: OtherTime) {
  const start = momentOf(date, hour)
  return { start, end: new Date(start.getTime() + hours * HOUR_MS) }
}

export const totalOf = ({ lines }: QuoteDraft) =>
  lines.reduce((sum, { amount }) => sum + (readAmount(amount) ?? 0), 0)

/** Why it can't be sent yet. A line may be free, but not without a name. */
export function missingIn(draft: QuoteDraft, now: number) {
  const { lines } = draft
  const totalCents = totalOf(draft)
  if (lines.some(({ amount }) => readAmount(amount) === undefined)) return 'Check the amounts.'
  if (totalCents === 0) return 'Say what it costs.'
  if (lines.some(({ label }) => !label.trim())) return 'Name every item.'
  if (totalCents < MIN_QUOTE_CENTS) return 'Check the total.'
  return draft.isOtherTime ? goneText(spanOf(draft.time).start, now) : undefined
}

export function quoteBody({ lines, notes, validHours, isOtherTime, time }: QuoteDraft) {
  const { start, end } = spanOf(time)
  return {
    items: lines.map(({ label, amount }) => ({
      label: label.trim(),
      amount_cents: readAmount(amount) ?? 0,
    })),
    notes: notes.trim() || undefined,
    expires_in_hours: validHours,
    ...(isOtherTime && { start: start.toISOString(), end: end.toISOString() }),
  }
}
