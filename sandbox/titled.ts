const when = new Intl.DateTimeFormat('en-GB', {
  ...{ weekday: 'short', day: 'numeric', month: 'short', hour: '2-digit', minute: '2-digit' },
  timeZone: 'Africa/Nairobi',
})

/** What it is, and when: "Mpaka Road Five-a-side · Tue, 12 Jan · 18:00". */
export function titled(title: string | undefined, at: string | number) {
  const [, weekday, date, clock] = /^(\w+),? (.+), (.+)$/.exec(when.format(new Date(at))) ?? []
  return [title ?? 'ZUVO', `${weekday}, ${date}`, clock].join(' · ')
}
