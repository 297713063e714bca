import { useState } from 'react'

import { MessageField } from '@/core/ui/MessageField'
import { useWriting } from '@/core/ui/useWriting'
import { fireEvent, openApp, screen } from '@test/openApp'
import { pass, press } from '@test/person'

import { MentionList } from './MentionList'
import type { HandleSuggestion } from './useHandleSuggestions'

const squad: HandleSuggestion[] = ['Faith', 'Kevin'].map((name) => {
  const handle = name.toLowerCase()
  return { kind: 'user', id: handle, name, handle }
})

function Writing() {
  const [isSquad, setSquad] = useState(false)
  const writing = useWriting(...useState(''))
  const among = (typed: string) => squad.filter(({ handle }) => handle.startsWith(typed))
  return (
    <>
      <MentionList writing={writing} among={isSquad ? among : undefined} />
      <MessageField {...writing.input} onSubmitEditing={() => setSquad(true)} />
    </>
  )
}

test('whoever is picked stands where they were being named, with the cursor behind them', async () => {
  await openApp('/write', { routes: { write: Writing }, as: 'renter' })
  const field = await screen.findByLabelText('Message')
  const moveTo = (end: number) =>
    fireEvent(field, 'selectionChange', { nativeEvent: { selection: { start: end, end } } })

  fireEvent.changeText(field, 'Ask @oti about it')
  expect(screen.queryByRole('button')).toBeNull()
  moveTo(8)
  await press('Brian Otieno, @otieno_pitches')
  expect(field).toHaveProp('value', 'Ask @otieno_pitches about it')
  expect(field).toHaveProp('selection', { start: 20, end: 20 })
  await pass(60)
  expect(field.props.selection).toBeUndefined()

  // In a conversation, an "@" alone offers all who are in it.
  fireEvent(field, 'submitEditing')
  moveTo(28)
  fireEvent.changeText(field, 'Ask @otieno_pitches about it @')
  await press('Kevin, @kevin')
  expect(field).toHaveProp('value', 'Ask @otieno_pitches about it @kevin ')
})
