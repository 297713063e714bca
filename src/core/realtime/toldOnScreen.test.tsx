import { useState } from 'react'
import { Text } from 'react-native'

import { showPart } from '@test/openApp'
import { press } from '@test/person'

import { isToldOnScreen, useTellsItself } from './toldOnScreen'

function Telling() {
  useTellsItself('/booking/1')
  return null
}

/** A screen that has taken a payment, then the one that says so above it, then that one alone. */
function Screens() {
  const [step, setStep] = useState(0)
  return (
    <>
      <Text role="button" onPress={() => setStep(step + 1)}>
        Go on
      </Text>
      {step < 2 ? <Telling key="payment" /> : null}
      {step > 0 && step < 3 ? <Telling key="booking" /> : null}
    </>
  )
}

test('what two screens tell stays told until both have ended', async () => {
  showPart(<Screens />)
  const isTold = [isToldOnScreen('/booking/1')]
  for (let step = 1; step <= 3; step += 1) {
    await press('Go on')
    isTold.push(isToldOnScreen('/booking/1'))
  }
  expect(isTold).toEqual([true, true, true, false])
})
