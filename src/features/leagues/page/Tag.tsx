import { Text } from 'react-native'

import type { LeagueTeam } from '@/core/api/records/league'
import { colors, type } from '@/core/ui/theme'

/** How a team stands, at the end of its row. */
export const Tag = ({ color, children }: { color: string; children: string }) => (
  <Text style={[type.tag, { color }]}>{children}</Text>
)

export const FeeTag = ({ team }: { team: LeagueTeam }) =>
  team.feePaid ? <Tag color={colors.success}>PAID</Tag> : <Tag color={colors.warning}>UNPAID</Tag>
