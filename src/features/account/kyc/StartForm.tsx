import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api, needReply } from '@/core/api/client'
import { mediaUrl } from '@/core/api/media'
import type { KycStatus } from '@/core/api/records/identity'
import { openBrowser } from '@/core/device/browser'
import { idCheckDone } from '@/core/device/links'
import { LegalLink } from '@/core/legal'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Missing } from '@/core/ui/Missing'
import { Notice } from '@/core/ui/Notice'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { TickBox } from '@/core/ui/TickRow'
import type { KycIdType } from '@/rules'

import { failureText, isManual, TERMS } from './kycText'
import { useIdentityAgain } from './useIdentityAgain'

const ID_LABEL: Record<KycIdType, string> = {
  NATIONAL_ID: '🪪 National ID',
  PASSPORT: '🛂 Passport',
  ALIEN_CARD: '🪪 Alien card',
}
const ID_TYPES = Object.keys(ID_LABEL) as KycIdType[]

type StartFormProps = { status: KycStatus; onPartner: (isOpen: boolean) => void }

/** What the check needs and does, and the person’s yes to it. */
export function StartForm({ status, onPartner }: StartFormProps) {
  const [idType, setIdType] = useState<KycIdType>('NATIONAL_ID')
  const [agreed, setAgreed] = useState(false)
  const { run, busy, error } = useAction()
  const readAgain = useIdentityAgain()
  const byPeople = isManual(status)
  const terms = TERMS[byPeople ? 'manual' : 'partner']
  const failure = failureText(status)

  const request = { id_type: idType, consent: true }
  const goToPartner = async () => {
    const redirect_url = idCheckDone()
    const { url } = await needReply(
      api<{ url: string }>('POST', '/kyc/start', { ...request, redirect_url }),
    )
    onPartner(true)
    await openBrowser(mediaUrl(url) ?? '', redirect_url)
  }
  const start = async () => {
    try {
      await (byPeople ? api('POST', '/kyc/start', request) : goToPartner())
    } catch (failed) {
      onPartner(false)
      throw failed
    } finally {
      // Also after a failure: the check may be open, and only the answer lost.
      await readAgain()
    }
  }

  return (
    <View style={styles.form}>
      {failure ? <Notice tone="red" title="Please try again" text={failure} /> : null}
      <Card style={styles.card}>
        <Heading>You&apos;ll need</Heading>
        {terms.needed.map((thing) => (
          <Text key={thing} style={type.body}>{`✅ ${thing}`}</Text>
        ))}
      </Card>
      <Choices
        label="ID type"
        values={ID_TYPES}
        labelOf={(key) => ID_LABEL[key]}
        selected={idType}
        onPick={setIdType}
      />
      <Consent text={terms.consent} agreed={agreed} onChange={setAgreed} />
      <ErrorText>{error}</ErrorText>
      <Missing>{!agreed && 'Tick the box to agree to the ID check first.'}</Missing>
      <Button
        title={failure ? 'Try again' : terms.button}
        disabled={!agreed}
        loading={busy}
        onPress={() => void run(start)}
      />
      <Text style={type.caption}>{terms.footnote}</Text>
    </View>
  )
}

type ConsentProps = { text: string; agreed: boolean; onChange: (agreed: boolean) => void }

const Consent = ({ text, agreed, onChange }: ConsentProps) => (
  <View style={styles.consent}>
    <Pressable
      role="checkbox"
      aria-label="I agree"
      aria-checked={agreed}
      hitSlop={12}
      repeats
      onPress={() => onChange(!agreed)}
    >
      <TickBox on={agreed} />
    </Pressable>
    {/* Not within the box: a screen reader couldn’t reach the link there. */}
    <Prose style={styles.terms} onPress={() => onChange(!agreed)}>
      {text}
      <LegalLink page="privacy">Privacy Policy</LegalLink>.
    </Prose>
  </View>
)

const styles = StyleSheet.create({
  form: { gap: space.lg },
  card: { gap: space.sm },
  consent: { flexDirection: 'row', gap: space.md },
  terms: { ...type.bodyS, flex: 1 },
})
