import { act, fireEvent, render, screen } from '@testing-library/react-native'

import { useAction } from '@/core/actions/useAction'

import { AnswerButtons } from './AnswerButtons'

const TITLES = ['Accept Asha', 'Decline Asha', 'Accept Brian', 'Decline Brian']
const button = (name: string) => screen.getByRole('button', { name })
const turning = () => TITLES.filter((name) => screen.queryByRole('button', { name, busy: true }))

test('of several that wait for each other, only the answer that was pressed last turns', async () => {
  let arrive = () => {}
  const send = () => new Promise<void>((resolve) => (arrive = resolve))
  function Requests() {
    const { run, busy } = useAction()
    return ['Asha', 'Brian'].map((name) => (
      <AnswerButtons key={name} yes="Accept" about={name} busy={busy} onAnswer={() => run(send)} />
    ))
  }
  render(<Requests />)

  for (const name of ['Accept Asha', 'Decline Brian', 'Decline Asha']) {
    fireEvent.press(button(name))
    expect(turning()).toEqual([name])
    for (const each of TITLES) expect(button(each)).toBeDisabled()
    await act(async () => arrive())
    for (const each of TITLES) expect(button(each)).toBeEnabled()
  }
})
