import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Missing } from '@/core/ui/Missing'
import { space, type } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'

import { SOURCE_NAMES, SOURCES, type Source } from './sources'

const SHORTEST_LINK = 10

type LinkCalendarProps = {
  busy: boolean
  error?: string
  onAdd: (source: Source, url: string, onAdded: () => void) => void
}

/** Takes the link of another calendar, and says where to find it. */
export function LinkCalendar({ busy, error, onAdd }: LinkCalendarProps) {
  const [source, setSource] = useState<Source>('Airbnb')
  const [text, setText] = useState('')
  const url = text.trim()
  const add = () =>
    onAdd(source, url, () => {
      setText((now) => (now === text ? '' : now))
      // It stands further up, perhaps out of sight.
      showToast('Calendar linked')
    })
  return (
    <Card style={styles.card}>
      <Text style={type.title}>Link a calendar</Text>
      <Choices
        values={SOURCE_NAMES}
        labelOf={(name) => name}
        selected={source}
        onPick={setSource}
      />
      <Field
        label="Calendar link"
        placeholder="https://… .ics"
        hint={SOURCES[source]}
        autoCapitalize="none"
        autoCorrect={false}
        keyboardType="url"
        value={text}
        onChangeText={setText}
      />
      <ErrorText>{error}</ErrorText>
      <Missing>{url && url.length < SHORTEST_LINK && 'Paste the whole link.'}</Missing>
      <Button
        title="Link calendar"
        loading={busy}
        disabled={url.length < SHORTEST_LINK}
        onPress={add}
      />
    </Card>
  )
}

const styles = StyleSheet.create({ card: { gap: space.md } })
