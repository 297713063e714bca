import { getDefaultNormalizer } from '@testing-library/react-native'
import { useLocalSearchParams } from 'expo-router'
import { AccessibilityInfo, Modal, Text } from 'react-native'

import { asRead } from './asRead'
import { act, fireEvent, screen } from './openApp'

/* What a person does with an open app, and sees of it. */

type Words = string | RegExp

/** Lets time go by, with all that the app does in it. */
export const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms))

export const normalizer = (text: string) => getDefaultNormalizer()(asRead(text))

export const see = async (text: Words) =>
  expect(await screen.findByText(text, { normalizer })).toBeOnTheScreen()

/** What a screen reader was told to say since this was last asked. */
export function heard(): string[] {
  const { mock, mockClear } = jest.mocked(AccessibilityInfo.announceForAccessibility)
  const texts = mock.calls.flat()
  mockClear()
  return texts
}

export const button = (name: Words) => screen.findByRole('button', { name })

/** Waits, as people do, until the button can be pressed. Ends when all is drawn that follows at once. */
export async function press(name: Words) {
  const found = await screen.findByRole('button', { name, disabled: false })
  await act(async () => fireEvent.press(found))
}

/** Puts away the question in front with the phone's own button, which answers nothing. */
export const goBack = () => act(async () => screen.UNSAFE_getByType(Modal).props.onRequestClose())

/** Stands in for a screen that a test only leads to. Says "Pay card" or "Booking just paid". */
export const standIn = (name: string) =>
  function StandIn() {
    const { method, justPaid } = useLocalSearchParams<{ method?: string; justPaid?: string }>()
    return <Text>{[name, method, justPaid && 'just paid'].filter(Boolean).join(' ')}</Text>
  }
