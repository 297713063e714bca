import { ScrollView, StyleSheet, Text, View } from 'react-native'

import { AmountField } from '@/core/ui/AmountField'
import { Chip } from '@/core/ui/Chip'
import { Field } from '@/core/ui/Field'
import { Pressable } from '@/core/ui/Pressable'
import { colors, space } from '@/core/ui/theme'
import { MAX_QUOTE_ITEMS } from '@/rules'

import type { Line } from './quoteDraft'

type QuoteItemsProps = {
  lines: readonly Line[]
  /** Names that owners often need. */
  presets: readonly string[]
  onChange: (lines: Line[]) => void
}

/** The lines of a quote, each with what it costs. */
export function QuoteItems({ lines, presets, onChange }: QuoteItemsProps) {
  const edit = (key: number, changes: Partial<Line>) =>
    onChange(lines.map((line) => (line.key === key ? { ...line, ...changes } : line)))
  const remove = (key: number) => onChange(lines.filter((line) => line.key !== key))
  const add = (label: string) =>
    onChange([...lines, { key: Math.max(...lines.map(({ key }) => key)) + 1, label, amount: '' }])

  const unused = presets.filter((preset) => !lines.some(({ label }) => label === preset))
  const isOnlyOne = lines.length === 1
  return (
    <View style={styles.items}>
      {lines.map(({ key, label, amount }, index) => (
        <View key={key} style={styles.line}>
          <View style={styles.label}>
            <Field
              aria-label={`Item ${index + 1} name`}
              placeholder="Item"
              maxLength={60}
              value={label}
              onChangeText={(text) => edit(key, { label: text })}
              style={styles.input}
            />
          </View>
          <View style={styles.amount}>
            <AmountField
              aria-label={`${label || `Item ${index + 1}`} amount in KES`}
              placeholder="KES"
              value={amount}
              onChangeText={(text) => edit(key, { amount: text })}
              style={[styles.input, styles.right]}
            />
          </View>
          <Pressable
            role="button"
            aria-label={`Remove ${label || 'item'}`}
            disabled={isOnlyOne}
            onPress={() => remove(key)}
            style={styles.remove}
          >
            <Text style={{ color: isOnlyOne ? colors.border : colors.muted }}>✕</Text>
          </Pressable>
        </View>
      ))}
      {lines.length < MAX_QUOTE_ITEMS ? (
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.chips}
        >
          {unused.map((preset) => (
            <Chip key={preset} label={`+ ${preset}`} onPress={() => add(preset)} />
          ))}
          <Chip label="+ Other" onPress={() => add('')} />
        </ScrollView>
      ) : null}
    </View>
  )
}

const styles = StyleSheet.create({
  items: { gap: space.sm },
  line: { flexDirection: 'row', gap: space.sm },
  label: { flex: 1 },
  // Wide enough for millions in large letters: an amount that is cut reads as another one.
  amount: { flex: 1 },
  input: { paddingHorizontal: space.sm },
  right: { textAlign: 'right' },
  remove: { width: 32, height: 52, alignItems: 'center', justifyContent: 'center' },
  chips: { gap: space.sm },
})
