import { addDays, type DateText } from '@/rules'

/** Time that a calendar keeps busy: between two moments, or whole days until the last one. */
export type BusyTime = { start: number; end: number } | { firstDay: DateText; until: DateText }

export type CalendarEvent = BusyTime & { id: string; title: string }

const LINE_BYTES = 75

const stamp = (at: number) => `${new Date(at).toISOString().slice(0, 19).replaceAll(/[-:]/g, '')}Z`
const dayStamp = (date: DateText) => date.replaceAll('-', '')

const escaped = (text: string) => text.replace(/[\\;,]/g, '\\$&').replace(/\r?\n/g, '\\n')

/** Longer lines go on in the next one, behind a space. No character is cut in half. */
function folded(line: string): string {
  const lines = ['']
  for (const character of line) {
    const last = lines.length - 1
    const isFull = Buffer.byteLength(lines[last] + character) > LINE_BYTES
    if (isFull) lines.push(` ${character}`)
    else lines[last] += character
  }
  return lines.join('\r\n')
}

type Calendar = { name: string; events: readonly CalendarEvent[]; now: number }

/** The text of a calendar as any calendar app reads it. */
export function writeCalendar({ name, events, now }: Calendar): string {
  const lines = [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//ZUVO//Sandbox//EN',
    `NAME:${escaped(name)}`,
    ...events.flatMap((event) => [
      'BEGIN:VEVENT',
      `UID:${event.id}@zuvo`,
      `DTSTAMP:${stamp(now)}`,
      ...('start' in event
        ? [`DTSTART:${stamp(event.start)}`, `DTEND:${stamp(event.end)}`]
        : [
            `DTSTART;VALUE=DATE:${dayStamp(event.firstDay)}`,
            `DTEND;VALUE=DATE:${dayStamp(event.until)}`,
          ]),
      `SUMMARY:${escaped(event.title)}`,
      'END:VEVENT',
    ]),
    'END:VCALENDAR',
  ]
  return lines.map((line) => `${folded(line)}\r\n`).join('')
}

const MOMENT = /^(\d{4})(\d\d)(\d\d)(?:T(\d\d)(\d\d)(\d\d)(Z?))?$/

/** Times without a zone are meant as clocks show them in Nairobi. */
function momentOf(value = ''): { date: DateText; at: number | null } | null {
  const [, year, month, day, hour, minute, second, zone] = MOMENT.exec(value) ?? []
  if (!year) return null
  const date = `${year}-${month}-${day}`
  if (!hour) return { date, at: null }
  return { date, at: Date.parse(`${date}T${hour}:${minute}:${second}${zone || '+03:00'}`) }
}

/** What keeps somebody busy in a calendar; null when the text is none. */
export function readCalendar(text: string): BusyTime[] | null {
  const lines = text.replace(/\r?\n[ \t]/g, '').split(/\r?\n/)
  if (lines[0] !== 'BEGIN:VCALENDAR' || !lines.includes('END:VCALENDAR')) return null

  const busy: BusyTime[] = []
  let fields = new Map<string, string>()
  for (const line of lines) {
    if (line === 'BEGIN:VEVENT') fields = new Map()
    else if (line === 'END:VEVENT') busy.push(...busyIn(fields))
    else {
      const [, name = '', value = ''] = /^([A-Z-]+)[^:]*:(.*)$/.exec(line) ?? []
      fields.set(name, value)
    }
  }
  return busy
}

function busyIn(fields: Map<string, string>): BusyTime[] {
  const start = momentOf(fields.get('DTSTART'))
  const isBusy = fields.get('STATUS') !== 'CANCELLED' && fields.get('TRANSP') !== 'TRANSPARENT'
  if (!start || !isBusy) return []
  const end = momentOf(fields.get('DTEND'))
  if (start.at === null) {
    return [{ firstDay: start.date, until: end?.date ?? addDays(start.date, 1) }]
  }
  return end?.at ? [{ start: start.at, end: end.at }] : []
}
