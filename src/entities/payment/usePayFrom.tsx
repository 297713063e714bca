import { useEffect, useState, type ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { storage } from '@/core/device/storage'
import { unbroken } from '@/core/format/lines'
import { useAuth } from '@/core/session/AuthProvider'
import { Field } from '@/core/ui/Field'
import { HeadRow } from '@/core/ui/HeadRow'
import { Prose } from '@/core/ui/Prose'
import { colors, font, space, type } from '@/core/ui/theme'
import { maskPhone, normalizePhone } from '@/rules'

const KEY = 'zuvo.pay.otherNumber'
/** "0712345678": shorter is still being typed. */
const WHOLE_NUMBER = 10

const kenyan = (text: string) => normalizePhone(text, ['KE'])

const remember = (phone: string | null) =>
  void (phone ? storage.set(KEY, phone) : storage.remove(KEY)).catch(() => {})

/**
 * Lets people have the M-Pesa prompt sent to another phone, and remembers which. Put `picker` above
 * the paying button, `body` into the paying call, and lock the button while not `valid`.
 */
export function usePayFrom(): {
  body: { phone?: string }
  valid: boolean
  /** Where the prompt goes, masked. */
  to: string
  picker: ReactNode
} {
  const { me } = useAuth()
  /** What was typed as the other number; null while the person's own pays. */
  const [other, setOther] = useState<string | null>(null)
  const [touched, setTouched] = useState(false)

  useEffect(() => {
    storage.get(KEY).then(
      (stored) => stored && kenyan(stored) && setOther((typed) => typed ?? stored),
      () => {},
    )
  }, [])

  const phone = other === null ? null : kenyan(other)
  const to = unbroken(phone ? maskPhone(phone) : me?.phone_masked || 'your number')

  const change = (text: string | null) => {
    setTouched(true)
    setOther(text)
    remember(text === null ? null : kenyan(text))
  }

  const picker = (
    <View style={styles.picker}>
      <HeadRow
        link={other === null ? 'Change' : 'Use my number'}
        onPress={() => change(other === null ? '' : null)}
      >
        <Prose style={type.bodyS}>
          📱 M-Pesa prompt goes to <Text style={styles.strong}>{to}</Text>
        </Prose>
      </HeadRow>
      {other !== null && (
        <Field
          label="Pay from this M-Pesa number"
          placeholder="0712 345 678"
          keyboardType="phone-pad"
          autoFocus={touched}
          value={other}
          onChangeText={change}
          hint="The prompt goes to that phone — they enter their PIN."
          error={
            other.length >= WHOLE_NUMBER && !phone ? 'Enter a Kenyan mobile number.' : undefined
          }
        />
      )}
    </View>
  )

  return { body: phone ? { phone } : {}, valid: other === null || phone !== null, to, picker }
}

const styles = StyleSheet.create({
  picker: { gap: space.md, marginBottom: space.md },
  strong: { fontFamily: font.semibold, color: colors.ink },
})
