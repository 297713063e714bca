import { StyleSheet, Text, View } from 'react-native'

import type { League, Standing } from '@/core/api/records/league'
import { countOf } from '@/core/format/figures'
import { Card } from '@/core/ui/Card'
import { colors, font, space, type } from '@/core/ui/theme'
import { POINTS } from '@/rules'

const FORM_COLOR = { W: colors.success, D: colors.muted, L: colors.error }

/** Large letters would push the figures off a small phone. */
const MOST_SCALE = 1.2

export const Table = ({ league: { standings, myTeamIds } }: { league: League }) => (
  <Card style={styles.card}>
    <View aria-hidden style={styles.row}>
      <Figure>#</Figure>
      <Text maxFontSizeMultiplier={MOST_SCALE} style={[type.caption, styles.team]}>
        Team
      </Text>
      {['P', 'W', 'D', 'L'].map((head) => (
        <Figure key={head}>{head}</Figure>
      ))}
      <Figure wide>GD</Figure>
      <Figure wide>Pts</Figure>
    </View>
    {standings.map((row) => (
      <TableRow key={row.teamId} row={row} isMine={myTeamIds.includes(row.teamId)} />
    ))}
    <Text style={[type.caption, styles.rule]}>
      {`Win ${POINTS.win} · draw ${POINTS.draw} · ties: goal difference, goals, head-to-head, form.`}
    </Text>
  </Card>
)

type FigureProps = { children: string | number; wide?: boolean; bold?: boolean }

const Figure = ({ children, wide = false, bold = false }: FigureProps) => (
  <Text
    maxFontSizeMultiplier={MOST_SCALE}
    style={[type.caption, styles.figure, wide && styles.wide, bold && styles.points]}
  >
    {children}
  </Text>
)

/** A screen reader says what a look tells. */
const spoken = ({ position, name, points, played }: Standing) =>
  `${position}. ${name}: ${countOf(points, 'point')}, ${played} played`

const TableRow = ({ row, isMine }: { row: Standing; isMine: boolean }) => (
  <View accessible aria-label={spoken(row)} style={[styles.row, isMine && styles.mine]}>
    <Figure>{row.position}</Figure>
    <View style={styles.team}>
      <Text numberOfLines={2} maxFontSizeMultiplier={MOST_SCALE} style={type.label}>
        {row.name}
      </Text>
      <Text maxFontSizeMultiplier={MOST_SCALE} style={type.micro}>
        {row.form.map((letter, index) => (
          <Text key={index} style={{ color: FORM_COLOR[letter] }}>
            {`${letter} `}
          </Text>
        ))}
      </Text>
    </View>
    {[row.played, row.won, row.drawn, row.lost].map((figure, index) => (
      <Figure key={index}>{figure}</Figure>
    ))}
    <Figure wide>{row.goalDifference}</Figure>
    <Figure wide bold>
      {row.points}
    </Figure>
  </View>
)

const styles = StyleSheet.create({
  card: { padding: 0, paddingVertical: space.sm, overflow: 'hidden' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: space.md,
    paddingVertical: space.sm,
  },
  mine: { backgroundColor: colors.forestTint },
  team: { flex: 1 },
  figure: { width: 20, textAlign: 'center', fontVariant: ['tabular-nums'], color: colors.ink },
  wide: { width: 30 },
  points: { fontFamily: font.bold },
  rule: { paddingHorizontal: space.md, paddingTop: space.sm },
})
