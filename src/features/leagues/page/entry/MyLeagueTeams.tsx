import { router } from 'expo-router'
import { StyleSheet, Text } from 'react-native'

import type { League, MyLeagueTeam } from '@/core/api/records/league'
import { useKeptText } from '@/core/forms/useKeptText'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Field } from '@/core/ui/Field'
import { Heading } from '@/core/ui/Heading'
import { space, type } from '@/core/ui/theme'
import { without } from '@/core/ui/useWriting'
import { LEAGUE_MESSAGE_MAX } from '@/rules'

import { MyTeam } from './MyTeam'

const concerns = ({ state }: MyLeagueTeam) => ['approved', 'requested', 'invited'].includes(state)
const mayAsk = ({ state }: MyLeagueTeam) => state === 'eligible' || state === 'declined_can_retry'

/** The person’s own teams, and what their captains can do to have them play. */
export function MyLeagueTeams({ league }: { league: League }) {
  const { id, sport, format, myTeams, registrationOpen } = league
  const [message, setMessage] = useKeptText(`message ${id}`)
  if (!registrationOpen && !myTeams.some(concerns)) return null

  const create = (variant?: 'secondary') => (
    <Button
      variant={variant}
      title={`Create a ${format} team`}
      onPress={() =>
        router.push({ pathname: '/team/new', params: { sport, format, returnTo: id } })
      }
    />
  )
  const fitsNone = myTeams.every(({ state }) => state === 'mismatch')
  return (
    <Card style={styles.card}>
      <Heading>Your teams</Heading>
      {myTeams.length === 0 ? (
        <>
          <Text style={type.bodyS}>
            {`You need a ${format} ${sport} team to enter. Create one — you’ll be its captain — then ask to join.`}
          </Text>
          {create()}
        </>
      ) : null}
      {myTeams.map((team) => (
        <MyTeam
          key={team.id}
          league={league}
          team={team}
          message={message}
          onAsked={() => setMessage((now) => without(message, now))}
        />
      ))}
      {registrationOpen && myTeams.some(mayAsk) ? (
        <Field
          label="Message to the organiser (optional)"
          placeholder="e.g. We train Tuesdays, never miss a game"
          maxLength={LEAGUE_MESSAGE_MAX}
          value={message}
          onChangeText={setMessage}
        />
      ) : null}
      {registrationOpen && myTeams.length > 0 && fitsNone ? create('secondary') : null}
    </Card>
  )
}

const styles = StyleSheet.create({ card: { gap: space.md } })
