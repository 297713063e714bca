import { Image } from 'expo-image'
import { StyleSheet, Text, View } from 'react-native'

import type { ListingDocument } from '@/core/api/records/listing'
import type { Shot } from '@/core/photos/shots'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Picture } from '@/core/ui/Picture'
import { colors, emoji, radius, space, type } from '@/core/ui/theme'

type PaperRowProps = {
  label: string
  /** The newest of its kind; left out while there is none. */
  paper?: Pick<ListingDocument, 'status' | 'note' | 'url'>
  /** The photo of it that is on its way. */
  shot?: Shot
  /** Left out where papers are only shown. */
  onUpload?: () => void
  onRetry?: () => void
}

/** A status that the app doesn't know yet leaves its note to tell. */
const STATUS: Partial<Record<string, { text: string; color: string }>> = {
  pending: { text: 'Being checked', color: colors.muted },
  accepted: { text: '✓ Accepted', color: colors.good },
  rejected: { text: '✗ Not accepted', color: colors.error },
}

/** A paper that ZUVO checks: what became of it, and the way to send one. */
export function PaperRow({ label, paper, shot, onUpload, onRetry }: PaperRowProps) {
  const { text = '', color = colors.muted } = paper
    ? (STATUS[paper.status] ?? {})
    : { text: 'Not uploaded yet' }
  const failed = shot?.state === 'failed'
  const upload = !failed
    ? { title: 'Upload', onPress: onUpload }
    : shot.isUnusable
      ? { title: 'Choose another', onPress: onUpload }
      : { title: 'Try again', onPress: onRetry }
  return (
    <View style={styles.row}>
      {shot ? (
        <Image source={shot.image.uri} style={[styles.photo, styles.dimmed]} />
      ) : paper ? (
        <Picture path={paper.url} style={styles.photo} />
      ) : (
        <View style={[styles.photo, styles.none]}>
          <Text style={emoji(22)}>📄</Text>
        </View>
      )}
      <View style={styles.texts}>
        <Text style={type.title}>{label}</Text>
        <Text style={[type.note, { color }]}>
          {text}
          {paper?.note ? ` — ${paper.note}` : ''}
        </Text>
        {failed && <ErrorText>{shot.reason}</ErrorText>}
      </View>
      {onUpload && paper?.status !== 'accepted' && (
        <Button
          {...upload}
          aria-label={`${upload.title}: ${label}`}
          variant="secondary"
          loading={shot !== undefined && !failed}
          style={styles.button}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    flexWrap: 'wrap',
    gap: space.md,
    padding: space.md,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
  },
  photo: { width: 56, height: 56, borderRadius: radius.sm },
  none: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.page },
  dimmed: { opacity: 0.45 },
  // With large letters the button gets a line of its own.
  texts: { flexGrow: 1, flexShrink: 1, flexBasis: 120 },
  button: { minHeight: 44, paddingHorizontal: space.lg },
})
