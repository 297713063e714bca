import type { Adventure } from '@/core/api/records/activity'
import { openLink } from '@/core/device/links'
import { shareText } from '@/core/device/share'
import { WEB_ORIGIN } from '@/rules'

type CalendarEntry = {
  title: string
  startAt: string
  endAt: string
  where?: string | null
  details?: string | null
}

/** "20260307T033000Z" */
const basicForm = (iso: string) => new Date(iso).toISOString().replace(/[-:]|\.\d{3}/g, '')

/** Opens the web calendar with a new entry to save. Says nothing when the phone can't. */
export async function addToCalendar({ title, startAt, endAt, where, details }: CalendarEntry) {
  const entry = new URLSearchParams({
    action: 'TEMPLATE',
    text: title,
    dates: `${basicForm(startAt)}/${basicForm(endAt)}`,
    ctz: 'Africa/Nairobi',
    ...(where && { location: where }),
    ...(details && { details }),
  })
  await openLink(`https://calendar.google.com/calendar/render?${entry.toString()}`).catch(() => {})
}

const VERB = { event: 'tickets', class: 'book a spot', adventure: 'join' }

/** Opens the share sheet with an activity's page on the web. `when` tells of a date. */
export async function shareAdventure(
  { id, title, kind }: Pick<Adventure, 'id' | 'title' | 'kind'>,
  when?: string | null,
) {
  const what = when ? `${title} · ${when}` : title
  const message = `${what} — ${VERB[kind] ?? VERB.adventure} on ZUVO: ${WEB_ORIGIN}/adventure/${id}`
  await shareText({ message }).catch(() => {})
}
