import type { FreeAgent } from '@/core/api/records/pickup'
import { countOf } from '@/core/format/figures'
import { capitalised } from '@/core/format/names'
import { Choices } from '@/core/ui/Choices'
import { PLAYER_MAX_POSITIONS, SKILL_LEVELS, type SkillLevel } from '@/rules'

/* What players and the games that need them are told by. */

/** Puts a choice behind the others, or takes it out. A full list takes no more. */
export const toggled = <Value,>(
  chosen: readonly Value[],
  value: Value,
  most = PLAYER_MAX_POSITIONS,
) =>
  chosen.includes(value)
    ? chosen.filter((one) => one !== value)
    : chosen.length < most
      ? [...chosen, value]
      : [...chosen]

type PositionsProps = {
  label: string
  /** Some sports have none. */
  offered: readonly string[]
  chosen: readonly string[]
  onChange: (chosen: string[]) => void
}

export const Positions = ({ label, offered, chosen, onChange }: PositionsProps) =>
  offered.length > 0 ? (
    <Choices
      label={label}
      values={offered}
      labelOf={String}
      selected={chosen}
      onPick={(position) => onChange(toggled(chosen, position))}
    />
  ) : null

type LevelProps = { value: SkillLevel | null; onChange: (value: SkillLevel | null) => void }

/** Pressed again, a level is none. */
export const Level = ({ value, onChange }: LevelProps) => (
  <Choices
    label="Level"
    values={SKILL_LEVELS}
    labelOf={capitalised}
    selected={value ?? undefined}
    onPick={(level) => onChange(level === value ? null : level)}
  />
)

/** "12 apps · 4⚽ 3🅰️ · 1🌟"; null for somebody who hasn’t played yet. */
export function statsText({ apps, goals, assists, mvps }: FreeAgent['stats']): string | null {
  if (apps === 0) return null
  return `${countOf(apps, 'app')} · ${goals}⚽ ${assists}🅰️${mvps > 0 ? ` · ${mvps}🌟` : ''}`
}
