import { StyleSheet, Text, View } from 'react-native'

import type { League } from '@/core/api/records/league'
import { Card } from '@/core/ui/Card'
import { space, type } from '@/core/ui/theme'

export const TopScorers = ({ league: { topScorers } }: { league: League }) => (
  <Card style={styles.card}>
    {topScorers.length === 0 ? (
      <Text style={type.bodyS}>No goals logged yet. Goals come from the match-day log.</Text>
    ) : null}
    {topScorers.map(({ memberId, name, team, goals }, index) => (
      <View key={memberId} style={styles.row}>
        <Text style={[type.title, styles.place]}>{index + 1}</Text>
        <View style={styles.words}>
          <Text style={type.title}>{name}</Text>
          <Text style={type.caption}>{team}</Text>
        </View>
        <Text style={type.title}>{`${goals} ⚽`}</Text>
      </View>
    ))}
  </Card>
)

const styles = StyleSheet.create({
  card: { gap: space.md },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  place: { minWidth: 24 },
  words: { flex: 1 },
})
