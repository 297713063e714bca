import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { FreeAgent } from '@/core/api/records/pickup'
import type { MyTeam } from '@/core/api/records/team'
import { joined } from '@/core/format/lines'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ask, tell } from '@/core/ui/dialog'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'

import { statsText } from '../player'

type AgentProps = { agent: FreeAgent; managed: MyTeam[] }

/** A player who lets captains find them, at any time. */
export function Agent({ agent, managed }: AgentProps) {
  const { name, bandLabel, positions, areas, skillLevel, availability, bio, stats } = agent
  const { invite, busy } = useInvite(agent, managed)
  const about = joined(positions.join(', '), areas.join(', '), skillLevel, availability)
  const played = statsText(stats)
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <View style={styles.texts}>
          <Text style={type.title}>
            {name}
            <Text style={type.caption}>{`  ⭐ ${bandLabel}`}</Text>
          </Text>
          {about ? <Prose style={type.bodyS}>{about}</Prose> : null}
        </View>
        {managed.length > 0 ? (
          <Button
            variant="secondary"
            title="Invite"
            aria-label={`Invite ${name}`}
            loading={busy}
            onPress={() => void invite()}
          />
        ) : null}
      </View>
      {played ? <Text style={type.caption}>{played}</Text> : null}
      {bio ? <Text style={styles.bio}>{`“${bio}”`}</Text> : null}
    </Card>
  )
}

/** Asks the player into a team of theirs that plays what the player does. */
function useInvite({ userId, name, sports }: FreeAgent, managed: MyTeam[]) {
  const { change, busy } = useChange('team')
  const fitting = managed.filter(({ sport }) => sports.includes(sport))

  const invite = async () => {
    if (fitting.length === 0) {
      const which = `Only a captain or vice-captain of a ${sports.join('/')} team`
      return tell('Captains only', `${which} can invite players.`)
    }
    const id = fitting.length === 1 ? fitting[0]?.id : await pickTeam(name, fitting)
    const team = fitting.find((one) => one.id === id)
    if (team) await send(team)
  }
  const send = (team: MyTeam) =>
    change(async () => {
      const sending = api('POST', at`/free-agents/${userId}/invite`, { team_id: team.id })
      await sending.then(
        () =>
          void tell(
            'Invite sent ✅',
            `${name} gets a notification and an SMS to join ${team.name}.`,
          ),
        (failure: unknown) => void tell('Couldn’t invite', errorMessage(failure)),
      )
    })
  return { invite, busy }
}

const pickTeam = (name: string, teams: MyTeam[]) =>
  ask({
    title: `Invite ${name} to…`,
    buttons: [
      ...teams.map((team) => ({ key: team.id, label: team.name })),
      { key: 'cancel', label: 'Cancel', style: 'cancel' },
    ],
  })

const styles = StyleSheet.create({
  card: { gap: space.sm },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  texts: { flex: 1 },
  bio: { ...type.bodyS, fontStyle: 'italic' },
})
