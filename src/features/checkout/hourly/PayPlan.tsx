import { useQuery } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import type { TeamMember } from '@/core/api/records/team'
import { initialOf } from '@/core/format/names'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { HeadRow } from '@/core/ui/HeadRow'
import { Notice } from '@/core/ui/Notice'
import { Option } from '@/core/ui/Option'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, radius, space, type } from '@/core/ui/theme'
import { TickBox } from '@/core/ui/TickRow'
import { senderColor } from '@/entities/person/senderColor'
import { FullSplit } from '@/entities/team/FullSplit'
import { challengeQuery, teamQuery } from '@/entities/team/queries'
import { formatKes, SPLIT_MAX_MEMBERS, splitShares } from '@/rules'

import { opponentShareFor } from './opponentShare'

type PayPlanProps = {
  /** The team in use. */
  teamId: string
  challengeId?: string
  /** Without the deposit, which comes back to whoever paid. */
  rentalCents: number
  totalCents: number
  /** Teammates who are to pay a part, by their ids in the team. */
  selected: readonly string[]
  onChange: (ids: string[]) => void
  split: boolean
  onSplitChange: (split: boolean) => void
  /** Whoever pays for the family, and gets back what others pay. */
  familyPayer?: string
}

/** How a team shares what its organiser pays now. */
export function PayPlan(props: PayPlanProps) {
  const { teamId, challengeId, rentalCents, totalCents, selected, split, onSplitChange } = props
  const goesTo = props.familyPayer ?? 'your wallet'
  const { data: team } = useQuery(teamQuery(teamId))
  const challenge = useQuery({
    ...challengeQuery(challengeId ?? ''),
    enabled: Boolean(challengeId),
  })

  const opponent = opponentShareFor(challenge.data, teamId, rentalCents)
  const opponentCents = opponent?.amount ?? 0
  const oursCents = rentalCents - opponentCents
  const mates = (team?.members ?? []).filter(
    ({ id, status, isUser }) => status === 'active' && isUser && id !== team?.myMemberId,
  )
  const picked = split ? selected.filter((id) => mates.some((mate) => mate.id === id)) : []
  const [organiserCents = 0, shareCents = 0] = splitShares(oursCents, picked.length + 1)
  const backCents = opponentCents + (picked.length > 0 ? oursCents - organiserCents : 0)

  return (
    <Card style={styles.card}>
      <Caption>HOW WILL YOU PAY?</Caption>
      {opponent ? (
        <Notice
          inset
          tone="forest"
          text={`⚔️ ${opponent.team.name} pays ${opponent.costSplit === 'fifty_fifty' ? 'their 50%' : 'the pitch'} · ${formatKes(opponentCents)}`}
        >
          <Prose style={type.caption}>
            {`Their captain gets an M-Pesa prompt as soon as you pay. It comes back to ${goesTo}.`}
          </Prose>
        </Notice>
      ) : null}
      {oursCents > 0 ? (
        <View role="radiogroup" style={styles.options}>
          <Option
            on={!split}
            title={opponent ? 'I’ll cover our part' : 'I’ll pay it all'}
            sub={formatKes(oursCents)}
            onPress={() => onSplitChange(false)}
          />
          <Option
            on={split}
            title={opponent ? 'Split our part with the squad' : 'Split with the squad'}
            sub="M-Pesa prompts to the teammates you pick"
            disabled={mates.length === 0}
            onPress={() => onSplitChange(true)}
          />
          {team && mates.length === 0 ? (
            <Text style={type.caption}>
              No teammates on ZUVO yet to split with — invite them from the team page.
            </Text>
          ) : null}
        </View>
      ) : null}
      {split && mates.length > 0 ? (
        <Squad {...props} mates={mates} shareCents={picked.length > 0 ? shareCents : 0} />
      ) : null}
      <Prose style={type.bodyS}>
        {props.familyPayer ? `${props.familyPayer} pays ` : 'You pay '}
        <Prose style={styles.strong}>{formatKes(totalCents)}</Prose> now so the slot is confirmed
        instantly.
        {backCents > 0 ? (
          <>
            {' '}
            <Prose style={styles.back}>{formatKes(backCents)}</Prose>
            {` comes back to ${goesTo} as shares are paid — your part: ${formatKes(totalCents - backCents)}.`}
          </>
        ) : null}
      </Prose>
    </Card>
  )
}

type SquadProps = Pick<PayPlanProps, 'selected' | 'onChange'> & {
  mates: TeamMember[]
  /** Of each; 0 while nobody is picked. */
  shareCents: number
}

function Squad({ mates, selected, onChange, shareCents }: SquadProps) {
  const hasAll = mates.every(({ id }) => selected.includes(id))
  const choose = (ids: string[]) => onChange(ids.slice(0, SPLIT_MAX_MEMBERS))
  return (
    <View>
      <HeadRow
        link={hasAll ? 'Clear' : 'Select all'}
        onPress={() => choose(hasAll ? [] : mates.map(({ id }) => id))}
      >
        <Heading size="title">Split with</Heading>
      </HeadRow>
      <FullSplit picked={selected.length} mates={mates.length} />
      {mates.map((mate) => {
        const isOn = selected.includes(mate.id)
        return (
          <Mate
            key={mate.id}
            mate={mate}
            isOn={isOn}
            shareCents={isOn ? shareCents : 0}
            onPress={() =>
              choose(isOn ? selected.filter((id) => id !== mate.id) : [...selected, mate.id])
            }
          />
        )
      })}
    </View>
  )
}

type MateProps = { mate: TeamMember; isOn: boolean; shareCents: number; onPress: () => void }

const Mate = ({ mate, isOn, shareCents, onPress }: MateProps) => {
  const { id, name, handle, jerseyNumber } = mate
  return (
    <Pressable
      role="checkbox"
      aria-checked={isOn}
      aria-label={handle ? `${name}, @${handle}` : name}
      onPress={onPress}
      style={[styles.mate, isOn && styles.mateOn]}
    >
      <View style={[styles.shirt, { backgroundColor: senderColor(id) }]}>
        <Text style={styles.number}>{jerseyNumber ?? initialOf(name)}</Text>
      </View>
      <View style={styles.name}>
        <Text numberOfLines={2} style={type.title}>
          {name}
        </Text>
        {handle ? (
          <Text numberOfLines={1} style={type.caption}>
            @{handle}
          </Text>
        ) : null}
      </View>
      {shareCents > 0 ? <Prose style={type.label}>{formatKes(shareCents)}</Prose> : null}
      <TickBox on={isOn} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  options: { gap: space.sm },
  strong: { ...type.label, color: colors.ink },
  back: { ...type.label, color: colors.good },
  mate: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: 56,
    paddingHorizontal: space.sm,
    paddingVertical: space.xs,
    borderRadius: radius.md,
  },
  mateOn: { backgroundColor: colors.forestTint },
  shirt: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
  },
  number: { ...type.label, color: colors.white },
  name: { flex: 1 },
})
