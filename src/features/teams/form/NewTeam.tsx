import { router, useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import { useKeptForm } from '@/core/forms/useKeptForm'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Missing } from '@/core/ui/Missing'
import { type } from '@/core/ui/theme'
import { useHandle } from '@/entities/handle/useHandle'

import { HANDLE_CHECK, TeamFields } from './TeamFields'
import { isNamed, missingIn, newTeamForm } from './teamForm'
import { useFoundTeam } from './useFoundTeam'

type Params = {
  sport?: string
  format?: string
  /** The league that the team is founded for. */
  returnTo?: string
}

/** Founds a team, of which whoever does it is the captain. */
export function NewTeam() {
  const { returnTo, ...wanted } = useLocalSearchParams<Params>()
  const whenInFront = useWhenInFront()
  const [start] = useState(() => newTeamForm(wanted))
  const formName = `team ${start.sport} ${start.format}` as const
  const [form, change] = useKeptForm(formName, start)
  const { found, ownHandle, busy, error } = useFoundTeam(formName)
  const handle = useHandle({
    typed: form.handle,
    name: form.name,
    checkedAt: HANDLE_CHECK,
    own: ownHandle,
  })

  const open = (id: string) =>
    whenInFront(() =>
      returnTo
        ? router.dismissTo({ pathname: '/league/[id]', params: { id: returnTo } })
        : router.replace({ pathname: '/team/[id]', params: { id } }),
    )
  return (
    <BarPage>
      <BarContent locked={busy}>
        <TeamFields form={form} change={change} handle={handle} />
      </BarContent>
      <BottomBar>
        <ErrorText>{error}</ErrorText>
        <Missing>{missingIn(form, handle.text)}</Missing>
        <Button
          title="Create team"
          loading={busy}
          disabled={!isNamed(form) || !handle.handle || handle.isTaken}
          onPress={() => void found(form, handle.text, open)}
        />
        <Text style={styles.role}>You’ll be captain.</Text>
      </BottomBar>
    </BarPage>
  )
}

const styles = StyleSheet.create({ role: { ...type.caption, textAlign: 'center' } })
