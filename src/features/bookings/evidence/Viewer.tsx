import { StyleSheet, Text, useWindowDimensions, View } from 'react-native'

import type { EvidencePhoto } from '@/core/api/records/dispute'
import { formatDate, formatTime } from '@/core/format/dates'
import { PhotoPages } from '@/core/photos/PhotoPages'
import { Picture } from '@/core/ui/Picture'
import { Prose } from '@/core/ui/Prose'
import { colors, font, space, type } from '@/core/ui/theme'

import { PHOTO_ROLE_LABEL, stageLabel } from './words'

type ViewerProps = {
  photos: readonly EvidencePhoto[]
  /** The photo to open at, from 0. Closed while there is none. */
  index: number | undefined
  onClose: () => void
}

/** Evidence in full, each photo with who took it, and when. */
export const Viewer = (props: ViewerProps) => (
  <PhotoPages {...props} renderPhoto={(photo) => <Page photo={photo} />} />
)

function Page({ photo: { url, stage, by, role, at, caption } }: { photo: EvidencePhoto }) {
  const { width, height } = useWindowDimensions()
  const stageText = stageLabel(stage)
  return (
    <View style={[styles.page, { width }]}>
      <Picture
        path={url}
        label={`${stageText} photo by ${by}`}
        contentFit="contain"
        style={[styles.photo, { width, height: height * 0.72 }]}
      />
      <View style={styles.texts}>
        <Text style={styles.by}>{`${stageText} · ${by} (${PHOTO_ROLE_LABEL[role] ?? ''})`}</Text>
        <Prose style={styles.text}>{`Taken in ZUVO · ${formatDate(at)} ${formatTime(at)}`}</Prose>
        {caption ? <Text style={styles.text}>“{caption}”</Text> : null}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  page: { justifyContent: 'center' },
  photo: { backgroundColor: colors.black },
  texts: { gap: 2, padding: space.lg },
  by: { ...type.body, fontFamily: font.semibold, color: colors.white },
  text: { ...type.bodyS, color: colors.white },
})
