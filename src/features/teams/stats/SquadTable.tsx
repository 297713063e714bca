import { useState } from 'react'
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import type { TeamMember } from '@/core/api/records/team'
import { Pressable } from '@/core/ui/Pressable'
import { colors, font, radius, space, type } from '@/core/ui/theme'

import { useFirstPlayers } from '../useFirstPlayers'
import { COLUMNS, shortName, sortedBy, type ColumnKey } from './figures'

type SquadTableProps = { players: readonly TeamMember[]; myMemberId: string | null }

/** What each player has done, sorted by what people press. */
export function SquadTable({ players, myMemberId }: SquadTableProps) {
  const [sort, setSort] = useState<ColumnKey>('goals')
  const { shown, showAll } = useFirstPlayers(sortedBy(sort, players))
  return (
    <View style={styles.table}>
      <ScrollView horizontal contentContainerStyle={styles.wide}>
        <View style={styles.rows}>
          <View style={[styles.row, styles.head]}>
            <Text style={[type.label, styles.player]}>Player</Text>
            {COLUMNS.map(({ key, header, name }) => (
              <Pressable
                key={key}
                role="button"
                aria-label={`Sort by ${name}`}
                aria-selected={key === sort}
                repeats
                onPress={() => setSort(key)}
                style={[styles.cell, styles.header, key === sort && styles.sorted]}
              >
                <Text maxFontSizeMultiplier={1.3} style={type.label}>
                  {header}
                </Text>
              </Pressable>
            ))}
          </View>
          {shown.map((player, nth) => (
            <PlayerLine
              key={player.id}
              place={nth + 1}
              player={player}
              sort={sort}
              isMe={player.id === myMemberId}
            />
          ))}
          <Total players={players} />
        </View>
      </ScrollView>
      {showAll}
    </View>
  )
}

type PlayerLineProps = { place: number; player: TeamMember; sort: ColumnKey; isMe: boolean }

function PlayerLine({ place, player, sort, isMe }: PlayerLineProps) {
  const { name, jerseyNumber, stats } = player
  const shirt = jerseyNumber === null ? '' : `#${jerseyNumber} `
  const spoken = COLUMNS.map((column) => `${column.name} ${column.of(stats)}`).join(', ')
  return (
    <View
      accessible
      aria-label={`${place}. ${name}: ${spoken}`}
      style={[styles.row, isMe && styles.me]}
    >
      <Text numberOfLines={2} style={[type.label, styles.player]}>
        {`${place}  ${shirt}${shortName(name)}`}
      </Text>
      {COLUMNS.map(({ key, of }) => (
        <Value key={key} isBold={key === sort}>
          {of(stats)}
        </Value>
      ))}
    </View>
  )
}

const Total = ({ players }: { players: readonly TeamMember[] }) => (
  <View style={[styles.row, styles.total]}>
    <Text style={[type.label, styles.player]}>Squad total</Text>
    {COLUMNS.map(({ key, of, hasTotal }) => (
      <Value key={key} isBold>
        {hasTotal ? players.reduce((sum, { stats }) => sum + of(stats), 0) : ''}
      </Value>
    ))}
  </View>
)

const Value = ({ children, isBold }: { children: number | string; isBold: boolean }) => (
  <Text maxFontSizeMultiplier={1.3} style={[type.bodyS, styles.cell, isBold && styles.bold]}>
    {children}
  </Text>
)

const styles = StyleSheet.create({
  table: { gap: space.md },
  wide: { flexGrow: 1 },
  rows: {
    flexGrow: 1,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 44, paddingRight: space.sm },
  head: { borderBottomWidth: 1, borderBottomColor: colors.border },
  player: { flexGrow: 1, width: 150, paddingLeft: space.md, paddingVertical: space.xs },
  cell: { width: 40, textAlign: 'center', fontVariant: ['tabular-nums'] },
  header: {
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
  sorted: { backgroundColor: colors.forestTint, borderBottomColor: colors.forest },
  bold: { fontFamily: font.bold, color: colors.ink },
  me: { backgroundColor: colors.forestTint },
  total: { borderTopWidth: 1, borderTopColor: colors.border },
})
