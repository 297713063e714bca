import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import type { League } from '@/core/api/records/league'
import { Choices } from '@/core/ui/Choices'
import { space } from '@/core/ui/theme'

import { Fixtures } from './Fixtures'
import { Table } from './Table'
import { TopScorers } from './TopScorers'

const VIEWS = {
  table: { label: 'Table', View: Table },
  fixtures: { label: 'Fixtures', View: Fixtures },
  scorers: { label: 'Top scorers', View: TopScorers },
}
type ViewKey = keyof typeof VIEWS

/** How the season goes, or went. */
export function SeasonView({ league }: { league: League }) {
  const [shown, setShown] = useState<ViewKey>('table')
  const { View: Shown } = VIEWS[shown]
  return (
    <View style={styles.season}>
      <Choices
        values={Object.keys(VIEWS) as ViewKey[]}
        labelOf={(key) => VIEWS[key].label}
        selected={shown}
        onPick={setShown}
      />
      <Shown league={league} />
    </View>
  )
}

const styles = StyleSheet.create({ season: { gap: space.lg } })
