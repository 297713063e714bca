import { StyleSheet, Text, View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { ErrorText } from '@/core/ui/ErrorText'
import { TextLink } from '@/core/ui/TextLink'
import { space, type } from '@/core/ui/theme'

type StaffRowProps = {
  name: string
  /** Stands behind the name. */
  detail?: string
  caption: string
  /** What can be done about them, in a word. */
  action: string
  danger?: boolean
  onPress: () => Promise<void>
}

/** Somebody whom a host has let in on something, and the way to change that. */
export function StaffRow({ name, detail, caption, action, danger, onPress }: StaffRowProps) {
  const { run, busy, error } = useAction()
  return (
    <View style={styles.row}>
      <View style={styles.line}>
        <View style={styles.texts}>
          <Text style={type.title}>{detail ? `${name} · ${detail}` : name}</Text>
          <Text style={type.note}>{caption}</Text>
        </View>
        <TextLink
          title={action}
          label={`${action} ${name}`}
          danger={danger}
          disabled={busy}
          onPress={() => void run(onPress)}
        />
      </View>
      <ErrorText>{error}</ErrorText>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { paddingVertical: space.sm },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.lg },
  texts: { flex: 1, gap: space.xs / 2 },
})
