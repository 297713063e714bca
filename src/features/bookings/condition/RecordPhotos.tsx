import { StyleSheet, Text, View } from 'react-native'

import type { ConditionRecord } from '@/core/api/records/condition'
import { OpeningPicture } from '@/core/photos/OpeningPicture'
import { Heading } from '@/core/ui/Heading'
import { colors, radius, space, type } from '@/core/ui/theme'
import { ANGLE_LABEL } from '@/rules'

type RecordPhotosProps = {
  record: ConditionRecord
  /** Taken at the handover, to stand beside those of the return. */
  before: ConditionRecord | null
}

/** The server may ask for angles that the app doesn’t know. */
const labelOf = (angle: string) => (ANGLE_LABEL as Record<string, string>)[angle] ?? angle

export const RecordPhotos = ({ record, before }: RecordPhotosProps) => (
  <>
    {before ? <Heading>Checkout ← → Return</Heading> : null}
    {record.photos.map(({ angle, url }) => {
      const earlier = before?.photos.find((photo) => photo.angle === angle)
      const finding = record.ai?.findings.find(
        (one) => one.angle === angle && one.severity !== 'none',
      )
      const label = labelOf(angle)
      return (
        <View key={angle} style={styles.block}>
          <Text style={[type.title, finding && styles.bad]}>
            {finding ? `${label} · ⚠️ ${finding.severity}` : label}
          </Text>
          <View style={styles.pair}>
            {earlier ? (
              <OpeningPicture
                path={earlier.url}
                label={`${label} at checkout`}
                style={styles.photo}
              />
            ) : null}
            <OpeningPicture path={url} label={label} style={styles.photo} />
          </View>
          {finding ? <Text style={[type.bodyS, styles.bad]}>{finding.description}</Text> : null}
        </View>
      )
    })}
  </>
)

const styles = StyleSheet.create({
  block: { gap: space.sm },
  pair: { flexDirection: 'row', gap: space.sm },
  photo: { flex: 1, aspectRatio: 4 / 3, borderRadius: radius.md, overflow: 'hidden' },
  bad: { color: colors.error },
})
