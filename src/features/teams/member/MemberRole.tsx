import { StyleSheet, View } from 'react-native'

import type { TeamMember } from '@/core/api/records/team'
import { Button } from '@/core/ui/Button'
import { Choices } from '@/core/ui/Choices'
import { isSure } from '@/core/ui/dialog'
import { Missing } from '@/core/ui/Missing'
import { space } from '@/core/ui/theme'
import { ROLE_LABEL } from '@/entities/team/looks'
import type { TeamRole } from '@/rules'

import type { MemberChanges } from './useMember'

const ROLES: readonly TeamRole[] = ['vice_captain', 'player', 'substitute', 'guest']

type MemberRoleProps = { member: TeamMember; changes: MemberChanges; onHandedOver: () => void }

/** For the captain: what somebody is in the squad, up to captain in their place. */
export function MemberRole({ member, changes, onHandedOver }: MemberRoleProps) {
  const { name, role, isUser } = member
  const { busy, update } = changes
  const give = (next: TeamRole, after?: () => void) => update({ role: next }, { role: next }, after)

  const handOver = async () => {
    const sure = await isSure({
      title: `Make ${name} captain?`,
      message: 'You’ll become vice-captain. Only the new captain can change roles.',
      yes: 'Hand over',
      harmless: true,
    })
    if (sure) await give('captain', onHandedOver)
  }
  return (
    <View style={styles.role}>
      <Choices
        label="Role"
        values={ROLES}
        labelOf={(one) => ROLE_LABEL[one]}
        selected={role}
        isOff={() => busy}
        onPick={(next) => void give(next)}
      />
      <Button
        title="Make captain"
        variant="secondary"
        disabled={busy || !isUser}
        onPress={() => void handOver()}
      />
      <Missing>{!isUser && `${name} can be captain once they have a ZUVO account.`}</Missing>
    </View>
  )
}

const styles = StyleSheet.create({ role: { gap: space.md } })
