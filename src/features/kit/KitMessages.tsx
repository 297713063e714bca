import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { BottomSheet } from '@/core/ui/BottomSheet'
import { Button } from '@/core/ui/Button'
import { Chip } from '@/core/ui/Chip'
import { ask, tell } from '@/core/ui/dialog'
import { Empty } from '@/core/ui/Empty'
import { ErrorText } from '@/core/ui/ErrorText'
import { LoadState } from '@/core/ui/LoadState'
import { OptionSheet } from '@/core/ui/OptionSheet'
import { Screen } from '@/core/ui/Screen'
import { space, type } from '@/core/ui/theme'
import { showProblem, showToast } from '@/core/ui/toast'
import { useNow } from '@/core/ui/useNow'
import { SafetyHelpButton } from '@/entities/booking/SafetyHelpButton'

const reasons = ['Spam', 'Rude or hurtful', 'Not what it says', 'Something else']

async function cancelBooking() {
  const key = await ask({
    title: 'Cancel this booking?',
    message: 'KES 2,000 goes back to your M-Pesa. The fees are not returned.',
    buttons: [
      { key: 'keep', label: 'Keep it', style: 'cancel' },
      { key: 'cancel', label: 'Cancel booking', style: 'destructive' },
    ],
  })
  showToast(`Answer: ${key}`)
}

async function chooseHour() {
  const hours = Array.from({ length: 16 }, (_, index) => `${index + 6}:00`)
  const key = await ask({
    title: 'When do you want to start?',
    buttons: [
      ...hours.map((hour) => ({ key: hour, label: hour })),
      { key: 'cancel', label: 'Cancel', style: 'cancel' },
    ],
  })
  showToast(`Answer: ${key}`)
}

const withAction = () =>
  showToast('Saved to Weekend games', { label: 'Change', onPress: () => showToast('Changed') })

export function KitMessages() {
  const [sheet, setSheet] = useState<'options' | 'own'>()
  const now = useNow()
  const close = () => setSheet(undefined)
  const openers: [title: string, open: () => unknown][] = [
    ['Ask before cancelling', cancelBooking],
    ['Ask with many answers', chooseHour],
    ['Tell something', () => tell('Saved', 'Your changes are live.')],
    ['Open a sheet of choices', () => setSheet('options')],
    ['Open a sheet of one’s own', () => setSheet('own')],
    ['Show a toast', withAction],
    ['Say that something failed', () => showProblem('Your photo wasn’t saved.')],
  ]
  return (
    <>
      {openers.map(([title, open]) => (
        <Button key={title} title={title} variant="secondary" onPress={() => void open()} />
      ))}
      <ErrorText>What went wrong stands directly above the button that was pressed.</ErrorText>
      <SafetyHelpButton bookingId="kit" who="Guest" />
      <Text style={type.caption}>The clock ticks: {new Date(now).toLocaleTimeString('en-KE')}</Text>
      <OptionSheet
        visible={sheet === 'options'}
        title="Why are you reporting this post?"
        options={reasons.map((reason) => ({ key: reason, label: reason }))}
        onPick={(reason) => showToast(reason)}
        onClose={close}
      />
      <BottomSheet visible={sheet === 'own'} onClose={close}>
        <Text style={type.h2}>Anything fits in here</Text>
        <Button title="Done" onPress={close} />
      </BottomSheet>
    </>
  )
}

const loadedAs = {
  loading: { data: undefined, error: null },
  failed: { data: undefined, error: new Error() },
  empty: { data: [], error: null },
  'failed later': { data: ['Still here, from before'], error: new Error() },
}

export function KitLoadStates() {
  const [state, setState] = useState<keyof typeof loadedAs>('failed')
  return (
    <>
      <View style={styles.wrap}>
        {(Object.keys(loadedAs) as (keyof typeof loadedAs)[]).map((key) => (
          <Chip key={key} label={key} selected={key === state} onPress={() => setState(key)} />
        ))}
      </View>
      <View style={styles.stage}>
        <Screen edges={[]} padded={false}>
          <LoadState<string[]>
            query={{ ...loadedAs[state], refetch: () => setState('loading') }}
            empty={
              <Empty
                title="No bookings yet"
                body="Places you book show up here."
                action={<Button title="Find a place" onPress={() => showToast('Pressed')} />}
              />
            }
          >
            {(lines) => lines.map((line) => <Text key={line}>{line}</Text>)}
          </LoadState>
        </Screen>
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  stage: { height: 260 },
})
