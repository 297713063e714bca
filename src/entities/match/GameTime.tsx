import { formatDate, formatTime, eatSlot } from '@/core/format'
import { Choices } from '@/core/ui/Choices'

/** When a game is: a day, counted from today in Nairobi, and a full hour of it. */
export type GameTime = { day: number; hour: number | null }

/** Null until an hour is chosen. */
export const gameTimeAt = ({ day, hour }: GameTime): Date | null =>
  hour === null ? null : eatSlot(day, hour)

export function gameDayLabel(day: number): string {
  if (day === 0) return 'Today'
  if (day === 1) return 'Tomorrow'
  if (day === -1) return 'Yesterday'
  return `${formatDate(eatSlot(day, 12))}${day < 0 ? ' (past)' : ''}`
}

/** From six in the morning to ten at night. */
const HOURS = Array.from({ length: 17 }, (_, index) => index + 6)

/** So many days from today on. */
export const daysAhead = (count: number) => Array.from({ length: count }, (_, day) => day)

type GameTimeChoicesProps = {
  days: readonly number[]
  value: GameTime
  onChange: (value: GameTime) => void
  /** Hours that begin by then can’t be chosen. Left out: any can. */
  after?: number
}

/** Another day asks for its hour anew: people rarely play at the same one. */
export const GameTimeChoices = ({ days, value, onChange, after }: GameTimeChoicesProps) => (
  <>
    <Choices
      sideways
      values={days}
      labelOf={gameDayLabel}
      selected={value.day}
      onPick={(day) => onChange({ day, hour: null })}
    />
    <Choices
      values={HOURS}
      labelOf={(hour) => formatTime(eatSlot(value.day, hour))}
      selected={value.hour ?? undefined}
      isOff={(hour) => after !== undefined && eatSlot(value.day, hour).getTime() <= after}
      onPick={(hour) => onChange({ ...value, hour })}
    />
  </>
)
