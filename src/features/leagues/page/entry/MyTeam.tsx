import { StyleSheet, Text, View } from 'react-native'

import type { League, MyLeagueTeam } from '@/core/api/records/league'
import { AnswerButtons } from '@/core/ui/AnswerButtons'
import { Button } from '@/core/ui/Button'
import { isSure } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { TeamBadge } from '@/entities/team/TeamBadge'
import { formatKes } from '@/rules'

import { Tag } from '../Tag'
import { useLeagueChange } from '../useLeagueChange'
import { PayEntryFee } from './PayEntryFee'

type MyTeamProps = {
  league: League
  team: MyLeagueTeam
  /** What the organiser reads beside a request. */
  message: string
  onAsked: () => void
}

/** One of the person’s own teams: how it stands to the league, and what comes next. */
export const MyTeam = (props: MyTeamProps) => {
  const { name, reason } = props.team
  return (
    <View style={styles.team}>
      <View style={styles.head}>
        <TeamBadge name={name} size={32} />
        <Text numberOfLines={2} style={[type.title, styles.name]}>
          {name}
        </Text>
        <StateTag {...props.team} />
      </View>
      {reason ? <Text style={type.caption}>{reason}</Text> : null}
      <NextStep {...props} />
    </View>
  )
}

function StateTag({ state, format, feeDue }: MyLeagueTeam) {
  switch (state) {
    case 'eligible':
    case 'declined_can_retry':
      return <Tag color={colors.muted}>{format}</Tag>
    case 'requested':
      return <Tag color={colors.warning}>REQUESTED</Tag>
    case 'invited':
      return <Tag color={colors.info}>INVITED</Tag>
    case 'approved':
      return feeDue ? (
        <Tag color={colors.warning}>FEE DUE</Tag>
      ) : (
        <Tag color={colors.success}>IN ✓</Tag>
      )
    default:
      return null
  }
}

function NextStep(props: MyTeamProps) {
  const { league, team } = props
  const { state, feeDue, manager } = team
  if (state === 'eligible' || state === 'declined_can_retry') {
    return league.registrationOpen ? <AskToJoin {...props} /> : null
  }
  if (!manager) return <CaptainsTurn league={league} team={team} />
  switch (state) {
    case 'requested':
      return <Requested league={league} team={team} />
    case 'invited':
      return <Invited league={league} team={team} />
    case 'approved':
      return (
        <>
          {feeDue ? <PayEntryFee league={league} teamId={team.id} /> : null}
          <Withdraw league={league} team={team} />
        </>
      )
    default:
      return null
  }
}

type TeamProps = Pick<MyTeamProps, 'league' | 'team'>

/** What those read who don’t act for the team. */
function CaptainsTurn({ league: { entryFee }, team: { state, feeDue } }: TeamProps) {
  if (state === 'requested' || state === 'invited') {
    return <Text style={type.bodyS}>Your captain or vice-captain answers this.</Text>
  }
  return state === 'approved' && feeDue ? (
    <Prose style={type.bodyS}>
      {`Your captain or vice-captain pays the ${formatKes(entryFee)} entry fee to confirm your place.`}
    </Prose>
  ) : null
}

function AskToJoin({ league, team: { id, name, state }, message, onAsked }: MyTeamProps) {
  const { post, busy, error } = useLeagueChange(league.id)
  const ask = () => {
    const body = { team_id: id, message: message.trim() || undefined }
    return post('/register', body, { after: onAsked })
  }
  return (
    <>
      {state === 'declined_can_retry' ? (
        <Text style={type.caption}>Your last request was declined — you can ask again.</Text>
      ) : null}
      <ErrorText>{error}</ErrorText>
      <Button title={`Ask to join with ${name}`} loading={busy} onPress={() => void ask()} />
    </>
  )
}

function Requested({ league, team: { id, name } }: TeamProps) {
  const { post, busy, error } = useLeagueChange(league.id)
  return (
    <>
      <ErrorText>{error}</ErrorText>
      <View style={styles.line}>
        <Text style={[type.bodyS, styles.name]}>
          ⏳ Waiting for the organiser — you’ll be notified.
        </Text>
        <Button
          variant="text"
          title="Cancel"
          aria-label={`Cancel the request of ${name}`}
          loading={busy}
          style={styles.small}
          onPress={() => void post('/withdraw', { team_id: id })}
        />
      </View>
    </>
  )
}

function Invited({ league, team: { id } }: TeamProps) {
  const { post, busy, error } = useLeagueChange(league.id)
  return (
    <AnswerButtons
      yes="Accept invite"
      busy={busy}
      error={error}
      onAnswer={(answer) => post('/invites/respond', { team_id: id, accept: answer === 'accept' })}
    />
  )
}

function Withdraw({ league, team: { id, name, feePaid } }: TeamProps) {
  const { post, busy, error } = useLeagueChange(league.id)

  const withdraw = async () => {
    const refund = feePaid ? ' The entry fee goes back to the ZUVO wallet of whoever paid it.' : ''
    const sure = await isSure({
      title: `Withdraw ${name}?`,
      message: `You can ask to join again while registration is open.${refund}`,
      yes: 'Withdraw',
      no: 'Keep',
    })
    if (sure) await post('/withdraw', { team_id: id })
  }
  return (
    <>
      <ErrorText>{error}</ErrorText>
      <Button
        variant="text"
        title="Withdraw from league"
        loading={busy}
        onPress={() => void withdraw()}
      />
    </>
  )
}

const styles = StyleSheet.create({
  team: { gap: space.sm },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  name: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  small: { paddingHorizontal: space.sm },
})
