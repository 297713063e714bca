import { useLocalSearchParams } from 'expo-router'
import { useState } from 'react'

import { Screen } from '@/core/ui/Screen'

import { whoWaits } from './codes'
import { RegisterCode } from './RegisterCode'
import { RegisterDetails } from './RegisterDetails'

/**
 * Opens an account: first who it is for, then the code that proves it. The code is asked for on a
 * screen of its own above the form, so that every way back leads to the form as it was.
 */
export function Register() {
  const { step } = useLocalSearchParams<{ step?: 'code' }>()
  const [waiting] = useState(whoWaits)

  return (
    <Screen edges={['bottom']}>
      {step === 'code' && waiting ? <RegisterCode {...waiting} /> : <RegisterDetails />}
    </Screen>
  )
}
