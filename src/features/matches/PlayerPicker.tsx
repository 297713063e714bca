import { useState, type ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { MatchPlayer } from '@/core/api/records/match'
import { joined } from '@/core/format/lines'
import { initialOf } from '@/core/format/names'
import { Heading } from '@/core/ui/Heading'
import { Live } from '@/core/ui/Live'
import { RadioMark } from '@/core/ui/Option'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { SearchField } from '@/core/ui/SearchField'
import { colors, radius, space, type } from '@/core/ui/theme'
import { senderColor } from '@/entities/person/senderColor'

/** So many are found by looking. */
const FEW = 6

/** By how a name or handle begins, or by the whole shirt number. */
function fitsPlayer({ name, handle, jerseyNumber }: MatchPlayer, typed: string): boolean {
  const text = typed.trim().replace(/^@/, '').toLowerCase()
  return (
    text === '' ||
    String(jerseyNumber ?? '') === text ||
    [...name.toLowerCase().split(/\s+/), handle ?? ''].some((word) => word.startsWith(text))
  )
}

type PlayerPickerProps = {
  title: string
  hint?: string
  players: readonly MatchPlayer[]
  /** By their place in the squad. */
  selected: string | null
  onSelect: (memberId: string | null) => void
  /** Lets people pick nobody, in these words. */
  none?: string
}

/** One player of a squad. */
export function PlayerPicker(props: PlayerPickerProps) {
  const { title, hint, players, selected, onSelect, none } = props
  const [typed, setTyped] = useState('')
  const found = players.filter((player) => fitsPlayer(player, typed))
  const pick = (memberId: string) =>
    onSelect(none !== undefined && memberId === selected ? null : memberId)

  return (
    <View style={styles.picker}>
      <Heading>{title}</Heading>
      {hint ? <Text style={type.caption}>{hint}</Text> : null}
      {players.length > FEW ? (
        <SearchField
          placeholder="Search name, @handle or shirt number"
          aria-label={`Search ${title}`}
          autoCapitalize="none"
          value={typed}
          onChangeText={setTyped}
        />
      ) : null}
      {players.length === 0 ? (
        <Text style={type.bodyS}>
          No players in this squad yet — invite them from the team page.
        </Text>
      ) : null}
      {typed.trim() !== '' && found.length === 0 ? (
        <Live>
          <Text style={type.bodyS}>{`No player matches “${typed.trim()}”.`}</Text>
        </Live>
      ) : null}
      <View role="radiogroup" aria-label={title} style={styles.list}>
        {found.map((player) => (
          <PlayerRow
            key={player.memberId}
            player={player}
            on={player.memberId === selected}
            onPress={() => pick(player.memberId)}
          />
        ))}
        {none === undefined ? null : (
          <Choice
            on={selected === null}
            label={none}
            mark="–"
            color={colors.muted}
            onPress={() => onSelect(null)}
          >
            <Text style={styles.none}>{none}</Text>
          </Choice>
        )}
      </View>
    </View>
  )
}

const BADGE: Partial<Record<MatchPlayer['role'], string>> = { captain: 'C', vice_captain: 'VC' }

type PlayerRowProps = { player: MatchPlayer; on: boolean; onPress: () => void }

function PlayerRow({ player, on, onPress }: PlayerRowProps) {
  const { memberId, name, handle, jerseyNumber, role, checkedIn, injured } = player
  const label = [name, handle && `@${handle}`, jerseyNumber !== null && `number ${jerseyNumber}`]
  return (
    <Choice
      on={on}
      label={label.filter(Boolean).join(', ')}
      mark={jerseyNumber === null ? initialOf(name) : String(jerseyNumber)}
      color={senderColor(memberId)}
      onPress={onPress}
    >
      <Text numberOfLines={2} style={type.title}>
        {name}
        {BADGE[role] ? <Text style={type.tiny}>{`  ${BADGE[role]}`}</Text> : null}
      </Text>
      <Prose style={type.caption}>
        {joined(
          handle ? `@${handle}` : 'Not on ZUVO yet',
          checkedIn ? '✅ checked in' : 'not checked in',
          injured && '🤕',
        )}
      </Prose>
    </Choice>
  )
}

type ChoiceProps = {
  on: boolean
  label: string
  /** On a disc of this colour. */
  mark: string
  color: string
  onPress: () => void
  children: ReactNode
}

const Choice = ({ on, label, mark, color, onPress, children }: ChoiceProps) => (
  <Pressable
    role="radio"
    aria-checked={on}
    aria-label={label}
    repeats
    onPress={onPress}
    style={[styles.row, on && styles.on]}
  >
    <View aria-hidden style={[styles.disc, { backgroundColor: color }]}>
      <Text allowFontScaling={false} style={styles.mark}>
        {mark}
      </Text>
    </View>
    <View style={styles.texts}>{children}</View>
    <RadioMark on={on} />
  </Pressable>
)

const styles = StyleSheet.create({
  picker: { gap: space.sm },
  list: {
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
    overflow: 'hidden',
    backgroundColor: colors.white,
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: 56,
    paddingHorizontal: space.md,
    paddingVertical: space.sm,
  },
  on: { backgroundColor: colors.forestTint },
  disc: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
  mark: { ...type.tag, color: colors.white },
  texts: { flex: 1 },
  none: { ...type.title, color: colors.muted },
})
