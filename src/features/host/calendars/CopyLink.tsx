import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { copyText } from '@/core/device/clipboard'
import { Button } from '@/core/ui/Button'
import { colors, radius, space, type } from '@/core/ui/theme'

type CopyLinkProps = { url: string; lines: number }

/** A link to paste in another app. */
export function CopyLink({ url, lines }: CopyLinkProps) {
  const [copied, setCopied] = useState(false)
  // Where it can't be copied, the text can still be selected.
  const copy = () =>
    void copyText(url).then(
      () => setCopied(true),
      () => {},
    )
  return (
    <View style={styles.link}>
      <View style={styles.box}>
        <Text selectable numberOfLines={lines} style={type.bodyS}>
          {url}
        </Text>
      </View>
      <Button title={copied ? 'Copied ✓' : 'Copy link'} variant="secondary" onPress={copy} />
    </View>
  )
}

const styles = StyleSheet.create({
  link: { gap: space.md },
  box: {
    padding: space.md,
    borderRadius: radius.sm,
    backgroundColor: colors.page,
  },
})
