import { Badge } from '@/core/ui/Badge'
import { colors } from '@/core/ui/theme'
import { canManageSquad, type TeamRole } from '@/rules'

import { ROLE_LABEL } from './looks'

/** What somebody is in the squad; nothing for an ordinary player. */
export function RolePill({ role }: { role: TeamRole }) {
  if (role === 'player') return null
  const tint = canManageSquad(role) ? colors.lime : colors.page
  return (
    <Badge look={{ color: colors.forest, tint }} label={ROLE_LABEL[role]}>
      {role === 'captain' ? `© ${ROLE_LABEL.captain}` : ROLE_LABEL[role]}
    </Badge>
  )
}
