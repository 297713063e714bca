import { useQuery } from '@tanstack/react-query'
import { Stack, useLocalSearchParams } from 'expo-router'
import { StyleSheet, Text } from 'react-native'

import { readAmount } from '@/core/format/money'
import { BarContent, BarPage } from '@/core/ui/BarPage'
import { Choices } from '@/core/ui/Choices'
import { PolicyChoice } from '@/core/ui/PolicyChoice'
import { activity, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { communitiesIn, myTeamsQuery } from '@/entities/team/queries'

import { bodyOf, newDraft, problemOf, type Kind } from './adventureDraft'
import { Details, People, Prices, What, When } from './AdventureFields'
import { FORM } from './formWords'
import { PlaceFields } from './PlaceFields'
import { PublishBar } from './PublishBar'
import { useNewActivity } from './useNewActivity'

export function NewAdventure() {
  const { kind } = useLocalSearchParams<{ kind?: string }>()
  return kind === 'class' ? (
    <Form key="class" kind="class" />
  ) : (
    <Form key="other" kind="adventure" />
  )
}

function Form({ kind }: { kind: Kind }) {
  const { draft, change, publish, publishing } = useNewActivity(kind, (today) =>
    newDraft(kind, today),
  )
  const now = useNow(60_000)
  const words = FORM[kind]
  const parts = { kind, draft, change }
  return (
    <BarPage>
      <Stack.Screen options={{ title: words.screen }} />
      <BarContent locked={publishing.busy}>
        <What {...parts} />
        <When {...parts} now={now} />
        <PlaceFields
          title={words.mapTitle}
          span={0.3}
          pin={draft.pin}
          onPin={(pin) => change({ pin })}
          label={words.placeLabel}
          placeholder={words.placeExample}
          place={draft.place}
          onPlace={(place) => change({ place })}
        />
        <Prices {...parts} />
        <People {...parts} />
        <Details {...parts} />
        {readAmount(draft.price) ? (
          <PolicyChoice
            value={draft.policy}
            onChange={(policy) => change({ policy })}
            color={activity[kind].color}
          />
        ) : null}
        <CommunityChoice
          value={draft.teamId}
          onChange={(teamId) => change({ teamId })}
          color={activity[kind].color}
        />
        <Text style={styles.afterwards}>{words.afterwards}</Text>
      </BarContent>
      <PublishBar
        title={words.publish}
        problem={problemOf(kind, draft, now)}
        publishing={publishing}
        onPress={() => void publish(bodyOf(kind, draft))}
      />
    </BarPage>
  )
}

type CommunityChoiceProps = {
  value: string | null
  onChange: (teamId: string | null) => void
  color: string
}

/** The team that it is for, for those who lead one. */
function CommunityChoice({ value, onChange, color }: CommunityChoiceProps) {
  const { data } = useQuery(myTeamsQuery)
  const teams = data ? communitiesIn(data) : []
  if (teams.length === 0) return null
  return (
    <Choices
      label="Your community (optional) — people can ask to join it"
      values={teams.map(({ id }) => id)}
      labelOf={(id) => teams.find((team) => team.id === id)?.name ?? ''}
      selected={value}
      onPick={(id) => onChange(id === value ? null : id)}
      color={color}
    />
  )
}

const styles = StyleSheet.create({
  afterwards: { ...type.caption, textAlign: 'center' },
})
