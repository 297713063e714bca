/** Short names for the days and hours of a week. */

/** From Monday. */
export const DOW_LABEL = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun'] as const

/** A minute of the day on a 12-hour clock: 360 is "6am", 810 "1:30pm", 0 and 1440 "12am". */
export function minuteLabel(minuteOfDay: number): string {
  const hour = Math.floor(minuteOfDay / 60) % 24
  const minute = minuteOfDay % 60
  const minutes = minute === 0 ? '' : `:${String(minute).padStart(2, '0')}`
  return `${hour % 12 || 12}${minutes}${hour < 12 ? 'am' : 'pm'}`
}

/** The same where there is room: "9 am", "10:30 am", "12 pm". */
export const clockOf = (minuteOfDay: number): string =>
  minuteLabel(minuteOfDay).replace(/(?=[ap]m$)/, ' ')
