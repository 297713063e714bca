import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import type { EvidencePhoto } from '@/core/api/records/dispute'
import { formatDate, formatTime } from '@/core/format/dates'
import { cardText } from '@/core/ui/cardText'
import { Picture } from '@/core/ui/Picture'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, radius, space } from '@/core/ui/theme'

import { Viewer } from './Viewer'
import { PHOTO_ROLE_LABEL, stageLabel } from './words'

type PhotoStripProps = {
  photos: readonly EvidencePhoto[]
  /** Of a thumbnail's side. */
  size?: number
  /** Of the words below them, to be read on what they lie on. */
  color?: string
}

/** Photos with whose they are and when they were taken; a tap shows them in full. */
export function PhotoStrip({ photos, size = 84, color = colors.muted }: PhotoStripProps) {
  const [open, setOpen] = useState<number>()
  if (photos.length === 0) return null
  return (
    <>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.strip}
      >
        {photos.map(({ id, url, stage, by, role, at }, index) => (
          <View key={id} style={{ width: size }}>
            <Pressable
              role="button"
              aria-label={`${stageLabel(stage)} photo by ${by}, ${formatDate(at)} ${formatTime(at)}`}
              onPress={() => setOpen(index)}
            >
              <Picture path={url} style={{ width: size, height: size, borderRadius: radius.md }} />
            </Pressable>
            <Prose numberOfLines={2} style={[cardText.small, { color }]}>
              {PHOTO_ROLE_LABEL[role] ?? by} · {formatTime(at)}
            </Prose>
          </View>
        ))}
      </ScrollView>
      <Viewer photos={photos} index={open} onClose={() => setOpen(undefined)} />
    </>
  )
}

const styles = StyleSheet.create({ strip: { gap: space.sm } })
