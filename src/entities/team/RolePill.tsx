import { Badge } from '@/core/ui/Badge'
import { colors } from '@/core/ui/theme'
import { canManageSquad, type TeamRole } from '@/rules'

import { roleLabel } from './looks'

/** What somebody is in the squad; nothing for an ordinary player. */
export function RolePill({ role }: { role: TeamRole }) {
  if (role === 'player') return null
  const tint = canManageSquad(role) ? colors.lime : colors.page
  return (
    <Badge look={{ color: colors.forest, tint }} label={roleLabel(role)}>
      {`${role === 'captain' ? '© ' : ''}${roleLabel(role)}`}
    </Badge>
  )
}
