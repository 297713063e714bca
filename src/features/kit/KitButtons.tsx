import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { AnswerButtons } from '@/core/ui/AnswerButtons'
import { Button } from '@/core/ui/Button'
import { Divider } from '@/core/ui/Divider'
import { FloatingButton } from '@/core/ui/FloatingButton'
import { TextLink } from '@/core/ui/TextLink'
import { colors, radius, space } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'

const press = () => showToast('Pressed')

export function KitButtons() {
  const [loading, setLoading] = useState(false)
  const work = async () => {
    setLoading(true)
    await new Promise((resolve) => setTimeout(resolve, 2_000))
    setLoading(false)
  }
  return (
    <>
      <Button title="Book now →" onPress={press} />
      <Button title="Message the owner" variant="secondary" onPress={press} />
      <Button
        title="Pay KES 1,150 with M-Pesa"
        variant="mpesa"
        loading={loading}
        onPress={() => void work()}
      />
      <Button title="Cancel booking" variant="destructive" onPress={press} />
      <Button title="Not now" variant="text" onPress={press} />
      <AnswerButtons yes="Accept" busy={loading} onAnswer={work} />
      <AnswerButtons yes="Approve" isFull busy={loading} onAnswer={work} />
      <View style={styles.dark}>
        <Button title="Share" variant="onDark" onPress={press} />
      </View>
      <Divider />
      <Button title="Book now →" disabled />
      <Button title="Message the owner" variant="secondary" disabled />
      <Button title="Not now" variant="text" disabled />
      <Button title="Book now →" loading />
      <Button title="Message the owner" variant="secondary" loading />
      <View style={styles.links}>
        <TextLink title="Show password" onPress={press} />
        <TextLink title="Remove" danger onPress={press} />
        <TextLink title="Resend" disabled onPress={press} />
      </View>
      <View style={styles.map}>
        <FloatingButton label="≡  List · 24" bottom={space.lg} onPress={press} />
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  dark: { padding: space.lg, borderRadius: radius.md, backgroundColor: colors.forest },
  links: { flexDirection: 'row', justifyContent: 'space-between' },
  map: { height: 80, borderRadius: radius.md, backgroundColor: colors.neverBooked },
})
