import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { Choices } from '@/core/ui/Choices'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Screen } from '@/core/ui/Screen'
import { colors, space } from '@/core/ui/theme'
import { teamQuery } from '@/entities/team/queries'
import { canManageSquad } from '@/rules'

import { MyChallenges } from './MyChallenges'
import { OpenChallenges } from './OpenChallenges'
import { openChallengesQuery, teamChallengesQuery } from './queries'

const TABS = { mine: 'My challenges', open: 'Open challenges' } as const
type Tab = keyof typeof TABS

/** What a team has to answer, plays next and has played; and who looks for an opponent. */
export function TeamChallengesScreen({ teamId }: { teamId: string }) {
  const theirs = useQuery(teamQuery(teamId))
  const team = theirs.data
  const mine = useQuery(teamChallengesQuery(teamId))
  const [tab, setTab] = useState<Tab>('mine')
  const [format, setFormat] = useState<string | null>(null)
  const open = useQuery({
    ...openChallengesQuery(team?.sport ?? '', format),
    enabled: tab === 'open' && team !== undefined,
  })
  useReloadOnFocus(mine)

  const isManager = canManageSquad(team?.myRole)
  return (
    <Screen
      edges={['bottom']}
      background={colors.page}
      onRefresh={() => Promise.all([mine.refetch(), tab === 'open' && team && open.refetch()])}
    >
      <View style={styles.blocks}>
        <Heading size="h1">{team ? `${team.name} · Challenges` : 'Challenges'}</Heading>
        <Choices
          values={Object.keys(TABS) as Tab[]}
          labelOf={(key) => TABS[key]}
          selected={tab}
          onPick={setTab}
        />
        {tab === 'mine' ? (
          <MyChallenges teamId={teamId} isManager={isManager} query={mine} />
        ) : (
          <LoadState query={theirs}>
            {(known) => (
              <OpenChallenges
                team={known}
                isManager={isManager}
                query={open}
                format={format}
                onFormat={setFormat}
              />
            )}
          </LoadState>
        )}
      </View>
    </Screen>
  )
}

const styles = StyleSheet.create({ blocks: { gap: space.lg } })
