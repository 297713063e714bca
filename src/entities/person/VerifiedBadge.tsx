import { Path, Svg } from '@/core/ui/svg'
import { badge, colors } from '@/core/ui/theme'

const KINDS = {
  person: { color: badge.person, label: 'Verified person' },
  company: { color: badge.company, label: 'Verified company' },
  team: { color: badge.team, label: 'Team' },
} as const

const POINTS = 10

/** A seal with ten round teeth, in a box of 24 × 24. */
const SEAL = Array.from({ length: POINTS }, (_, tooth) => {
  const at = (angle: number, radius: number) => {
    const turn = (2 * Math.PI * angle) / POINTS
    return `${(12 + radius * Math.sin(turn)).toFixed(2)} ${(12 - radius * Math.cos(turn)).toFixed(2)}`
  }
  return `${tooth === 0 ? `M${at(-0.5, 9.6)}` : ''}Q${at(tooth, 13)} ${at(tooth + 0.5, 9.6)}`
}).join('')

/** Names beside it are cut before it is. */
const WHOLE = { flexShrink: 0 }

type VerifiedBadgeProps = { size?: number; kind?: keyof typeof KINDS }

/** Says beside a name that ZUVO knows who that is, or that it is a team’s. */
export const VerifiedBadge = ({ size = 16, kind = 'person' }: VerifiedBadgeProps) => (
  <Svg
    width={size}
    height={size}
    viewBox="0 0 24 24"
    style={WHOLE}
    accessibilityRole="image"
    accessibilityLabel={KINDS[kind].label}
  >
    <Path d={`${SEAL}Z`} fill={KINDS[kind].color} />
    <Path
      d="M7.6 12.3l3 3l5.8-6"
      fill="none"
      stroke={colors.white}
      strokeWidth={2.2}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
)
