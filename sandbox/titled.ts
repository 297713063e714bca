const when = new Intl.DateTimeFormat('en-GB', {
  weekday: 'short',
  day: 'numeric',
  month: 'short',
  hour: '2-digit',
  minute: '2-digit',
  timeZone: 'Africa/Nairobi',
})

const partsOf = (at: string | number) =>
  /^(\w+),? (.+), (.+)$/.exec(when.format(new Date(at)))?.slice(1) ?? []

/** What it is, and when: "Mpaka Road Five-a-side · Tue, 12 Jan · 18:00". */
export function titled(title: string | undefined, at: string | number) {
  const [weekday, date, clock] = partsOf(at)
  return [title ?? 'ZUVO', `${weekday}, ${date}`, clock].join(' · ')
}

/** "18:00" */
export const clockAt = (at: string | number) => partsOf(at)[2] ?? ''
