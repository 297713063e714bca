import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Locked } from '@/core/ui/locked'
import { space } from '@/core/ui/theme'

export const NAME_MAX = 50

type RenameCardProps = {
  name: string
  onSave: (name: string) => Promise<void>
  onCancel: () => void
}

export function RenameCard({ name, onSave, onCancel }: RenameCardProps) {
  const [typed, setTyped] = useState(name)
  const { run, busy, error } = useAction()
  const wanted = typed.trim()
  const save = () => void run(() => onSave(wanted))
  return (
    <Card style={styles.card}>
      <Fields>
        <Locked value={busy}>
          <Field
            label="List name"
            maxLength={NAME_MAX}
            autoFocus
            returnKeyType="done"
            value={typed}
            onChangeText={setTyped}
            onSubmitEditing={() => wanted !== '' && save()}
          />
        </Locked>
        <ErrorText>{error}</ErrorText>
        <View style={styles.buttons}>
          <View style={styles.half}>
            <Button title="Cancel" variant="secondary" disabled={busy} onPress={onCancel} />
          </View>
          <View style={styles.half}>
            <Button
              title="Save"
              loading={busy}
              disabled={wanted === '' || wanted === name}
              onPress={save}
            />
          </View>
        </View>
      </Fields>
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { marginBottom: space.lg },
  buttons: { flexDirection: 'row', gap: space.md },
  half: { flex: 1 },
})
