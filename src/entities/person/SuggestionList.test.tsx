import { useState } from 'react'
import { Text } from 'react-native'

import { SearchField } from '@/core/ui/SearchField'
import { colors, personColors } from '@/core/ui/theme'
import { fireEvent, openApp, screen } from '@test/openApp'
import { button, pass, see } from '@test/person'

import { senderColor } from './senderColor'
import { SuggestionList } from './SuggestionList'
import { useHandleSuggestions, useHandleSuggestionsState } from './useHandleSuggestions'

function Mention() {
  const [text, setText] = useState('')
  const items = useHandleSuggestions(text)
  return (
    <>
      <SearchField value={text} onChangeText={setText} />
      <SuggestionList items={items} onPick={({ handle }) => setText(handle)} />
    </>
  )
}

test('people, teams and companies are offered as somebody types', async () => {
  await openApp('/mention', { routes: { mention: Mention }, as: 'renter' })
  const field = await screen.findByLabelText('Search')
  const type = (text: string) => fireEvent.changeText(field, text)
  type('m')
  type('mpa')
  await see('@mpaka_rovers · team · 5-a-side football')
  type('mwamba')
  await see('@mwamba_freight · company')
  expect(screen.queryByText(/rovers/)).toBeNull()
  type('Otieno')
  await see(/^@otieno_pitches · [A-Z]/)

  fireEvent.press(await button('Brian Otieno, @otieno_pitches'))
  expect(field).toHaveProp('value', 'otieno_pitches')
  type('')
  await pass(0)
  expect(screen.queryByText(/^@otieno/)).toBeNull()
})

function Opponent() {
  const [text, setText] = useState('')
  const { items, settled } = useHandleSuggestionsState(text, 'team', { sport: 'football' })
  return (
    <>
      <SearchField value={text} onChangeText={setText} />
      <SuggestionList items={items} onPick={() => {}} />
      {settled && items.length === 0 ? <Text>No such team</Text> : null}
    </>
  )
}

test('a team is looked for among those that play the same, and missed only after the answer', async () => {
  await openApp('/opponent', { routes: { opponent: Opponent }, as: 'renter' })
  const field = await screen.findByLabelText('Search')
  fireEvent.changeText(field, 'mpaka')
  expect(screen.queryByText('No such team')).toBeNull()
  await see(/^@mpaka_rovers/)
  fireEvent.changeText(field, 'ngong')
  await see('No such team')
})

test('a colour belongs to an id for good', () => {
  expect([senderColor('abc'), senderColor('')]).toEqual([personColors[4], colors.muted])
})
