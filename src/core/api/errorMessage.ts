import { ErrorForPeople } from '@/core/errorForPeople'
import { formatDate, formatTime } from '@/core/format/dates'
import {
  AIRCRAFT_DOCUMENT_LABEL,
  SERVICE_DOCUMENT_LABEL,
  SERVICE_MAX_DURATION_MIN,
  SERVICE_MIN_DURATION_MIN,
  SERVICE_SLOT_STEP_MIN,
} from '@/rules'

import { ApiError } from './client'
import { MESSAGES } from './messagesByCode'

const GENERAL = 'Something went wrong. Please try again.'

/** A limit can't go below what people have already booked: say how many, when, and how low it can. */
function belowBooked({ code, details }: ApiError): string {
  const { booked, at } = details ?? {}
  if (typeof booked !== 'number' || typeof at !== 'string' || Number.isNaN(Date.parse(at))) {
    return GENERAL
  }
  const taken =
    code === 'DAY_PASSES_BELOW_SOLD'
      ? `day passes are sold on ${formatDate(at)}`
      : `places are booked on ${formatDate(at)} at ${formatTime(at)}`
  return `${booked} ${taken} — you can lower it to ${booked} or more until then.`
}

const AIRCRAFT_LABELS: Record<string, string> = AIRCRAFT_DOCUMENT_LABEL
const SERVICE_LABELS: Record<string, string> = SERVICE_DOCUMENT_LABEL

const documentName = (kind: string) =>
  AIRCRAFT_LABELS[kind] ?? SERVICE_LABELS[kind]?.toLowerCase() ?? kind

/** The words for whatever a screen has caught. No code and no server wording gets through. */
export function errorMessage(error: unknown): string {
  if (error instanceof ErrorForPeople) return error.message
  if (!(error instanceof ApiError)) return GENERAL
  const { code } = error

  if (code === 'CAPACITY_BELOW_BOOKED' || code === 'DAY_PASSES_BELOW_SOLD') {
    return belowBooked(error)
  }
  const photos = /^PHOTOS_REQUIRED:(\d+)$/.exec(code)
  if (photos) return `Add at least ${photos[1]} photos before this listing can go live.`

  const documents = /^DOCUMENTS_REQUIRED:(.+)$/.exec(code)?.[1]
  if (documents) {
    const names = documents.split(',').map(documentName).join(' and ')
    return `ZUVO needs to accept your ${names} before this goes live.`
  }
  if (code.startsWith('CALENDAR_UNREADABLE')) {
    return 'We couldn’t read that calendar link. Copy the full link (ending in .ics) from the other app and try again.'
  }
  if (code === 'INVALID_DURATION') {
    return `Durations go in ${SERVICE_SLOT_STEP_MIN}-minute steps, from ${SERVICE_MIN_DURATION_MIN} minutes to ${SERVICE_MAX_DURATION_MIN / 60} hours.`
  }

  // Some refusals are plain sentences of the server, so the code can be any text at all.
  const message = Object.hasOwn(MESSAGES, code) ? MESSAGES[code] : undefined
  if (message === undefined) return GENERAL
  return typeof message === 'string' ? message : message(error)
}
