import { router } from 'expo-router'
import { useState, type ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { Team, TeamMember } from '@/core/api/records/team'
import { countOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { firstNameOf } from '@/core/format/names'
import { Caption } from '@/core/ui/Caption'
import { Chip } from '@/core/ui/Chip'
import { Heading } from '@/core/ui/Heading'
import { Meter } from '@/core/ui/Meter'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { TextLink } from '@/core/ui/TextLink'
import { colors, radius, space, type } from '@/core/ui/theme'

import { useFirstPlayers } from '../useFirstPlayers'
import { PlayerRow } from './PlayerRow'
import { activeSquad, groupsOf, isFull, leadersOf } from './squad'

type SquadSectionProps = {
  team: Team
  /** Whoever looks manages the squad. */
  isManager: boolean
  onOpen: (player: TeamMember) => void
}

/** Who plays for a team, where, and what they have done. */
export function SquadSection({ team, isManager, onOpen }: SquadSectionProps) {
  const { id: teamId, sport, members, myMemberId } = team
  const squad = activeSquad(members)
  const invited = members.filter(({ status }) => status === 'invited')
  const mayOpen = ({ id }: TeamMember) => isManager || id === myMemberId
  return (
    <View style={styles.section}>
      <View style={styles.head}>
        <View style={styles.texts}>
          <Heading>Squad</Heading>
          <Prose style={type.caption}>
            {joined(
              countOf(squad.length, 'player'),
              isManager && invited.length > 0 && `${invited.length} invited`,
            )}
          </Prose>
        </View>
        {isManager ? (
          <Chip
            label="+ Invite"
            aria-label="Invite players"
            accent={colors.forest}
            disabled={isFull(team)}
            onPress={() => router.push({ pathname: '/team/invite', params: { teamId } })}
          />
        ) : null}
      </View>
      {isManager ? <Seats team={team} /> : null}
      <Injured squad={squad} />
      <Leaders squad={squad} />
      <TextLink
        title="Full squad stats — goals, assists, MVPs, cards ›"
        onPress={() => router.push({ pathname: '/team/stats', params: { teamId } })}
      />
      <Groups squad={squad} sport={sport}>
        {(player, nth) => (
          <PlayerRow
            key={player.id}
            player={player}
            first={nth === 0}
            isMe={player.id === myMemberId}
            onPress={mayOpen(player) ? () => onOpen(player) : undefined}
          />
        )}
      </Groups>
      {invited.length > 0 ? (
        <Invited players={invited} onOpen={isManager ? onOpen : undefined} />
      ) : null}
    </View>
  )
}

function Seats({ team }: { team: Team }) {
  const { seatsUsed, maxMembers } = team
  return (
    <View style={styles.seats}>
      <Meter
        value={seatsUsed}
        of={maxMembers}
        color={isFull(team) ? colors.warning : colors.success}
      />
      <Text style={type.caption}>
        {isFull(team)
          ? `Squad full — a team can have up to ${maxMembers} members`
          : `${seatsUsed} of ${maxMembers} spots used`}
      </Text>
    </View>
  )
}

/** Who can’t play now, in one place: in a large squad their rows are far apart. */
function Injured({ squad }: { squad: readonly TeamMember[] }) {
  const hurt = squad.filter(({ injuredUntil }) => injuredUntil)
  return hurt.length > 0 ? (
    <Text
      style={styles.hurt}
    >{`🤕 ${hurt.length} injured: ${hurt.map(({ name }) => firstNameOf(name)).join(', ')}`}</Text>
  ) : null
}

function Leaders({ squad }: { squad: readonly TeamMember[] }) {
  const leaders = leadersOf(squad)
  if (leaders.length === 0) return null
  return (
    <View style={styles.leaders}>
      {leaders.map(({ title, value, name }) => (
        <View key={title} accessible style={styles.leader}>
          <Text style={type.tiny}>{title}</Text>
          <Text style={type.figure}>{value}</Text>
          <Text numberOfLines={1} style={type.label}>
            {firstNameOf(name)}
          </Text>
        </View>
      ))}
    </View>
  )
}

type GroupsProps = {
  squad: TeamMember[]
  sport: string
  children: (player: TeamMember, nth: number) => ReactNode
}

function Groups({ squad, sport, children }: GroupsProps) {
  const groups = groupsOf(squad, sport)
  const { shown, showAll } = useFirstPlayers(groups.flatMap(({ players }) => players))
  const drawn = new Set(shown)
  return (
    <>
      {groups.map(({ title, players }) => {
        const rows = players.filter((player) => drawn.has(player)).map(children)
        return rows.length > 0 ? (
          <View key={title ?? ''} style={styles.group}>
            {title ? <Caption>{`${title.toUpperCase()} · ${players.length}`}</Caption> : null}
            <View style={styles.list}>{rows}</View>
          </View>
        ) : null
      })}
      {showAll}
    </>
  )
}

type InvitedProps = { players: TeamMember[]; onOpen?: (player: TeamMember) => void }

function Invited({ players, onOpen }: InvitedProps) {
  const [isOpen, setOpen] = useState(false)
  return (
    <View style={styles.group}>
      <Pressable
        role="button"
        aria-expanded={isOpen}
        repeats
        onPress={() => setOpen(!isOpen)}
        style={styles.fold}
      >
        <Caption>{`INVITED · ${players.length}  ${isOpen ? '▴' : '▾'}`}</Caption>
      </Pressable>
      {isOpen ? (
        <View style={styles.list}>
          {players.map((player, nth) => (
            <PlayerRow
              key={player.id}
              player={player}
              first={nth === 0}
              onPress={onOpen && (() => onOpen(player))}
            />
          ))}
        </View>
      ) : null}
    </View>
  )
}

const styles = StyleSheet.create({
  hurt: { ...type.bodyS, color: colors.amber },
  section: { gap: space.md },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  texts: { flex: 1 },
  seats: { gap: space.xs },
  leaders: { flexDirection: 'row', gap: space.sm },
  leader: {
    flex: 1,
    alignItems: 'center',
    padding: space.sm,
    borderRadius: radius.md,
    backgroundColor: colors.forestTint,
  },
  group: { gap: space.sm },
  list: {
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
  fold: { minHeight: 44, justifyContent: 'center' },
})
