import { useState } from 'react'

import { KeyboardView } from '@/core/ui/KeyboardView'
import { Screen } from '@/core/ui/Screen'

import { NOTHING_TYPED, type Applicant } from './applicant'
import { RegisterCode, type CodesSent } from './RegisterCode'
import { RegisterDetails } from './RegisterDetails'

/** Opens an account: first who it is for, then the code that proves it. */
export function Register() {
  const [typed, setTyped] = useState(NOTHING_TYPED)
  const [tried, setTried] = useState(false)
  const [waiting, setWaiting] = useState<{ applicant: Applicant; sent: CodesSent }>()

  return (
    <KeyboardView>
      <Screen edges={['bottom']}>
        {waiting ? (
          <RegisterCode {...waiting} onChangeDetails={() => setWaiting(undefined)} />
        ) : (
          <RegisterDetails
            typed={typed}
            onType={(change) => setTyped((before) => ({ ...before, ...change }))}
            tried={tried}
            onTry={() => setTried(true)}
            onSent={(applicant, sent) => setWaiting({ applicant, sent })}
          />
        )}
      </Screen>
    </KeyboardView>
  )
}
