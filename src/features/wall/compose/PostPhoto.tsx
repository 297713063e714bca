import { Image } from 'expo-image'
import { StyleSheet, Text, View } from 'react-native'

import type { PickedImage } from '@/core/photos/photos'
import { Meter } from '@/core/ui/Meter'
import { Pressable } from '@/core/ui/Pressable'
import { colors, radius, space, type } from '@/core/ui/theme'
import { shapeOf } from '@/entities/post/shapeOf'

type PostPhotoProps = {
  photo: PickedImage
  /** How much of it has gone out, from 0 to 1, while it is being sent. */
  progress?: number
  onRemove: () => void
}

/** The photo that goes with a post, as the post will show it. */
export const PostPhoto = ({ photo, progress, onRemove }: PostPhotoProps) => (
  <View>
    <Image
      source={photo.uri}
      accessibilityLabel="Photo of the post"
      style={[styles.photo, { aspectRatio: shapeOf(photo) }]}
    />
    {progress === undefined ? (
      <Pressable
        role="button"
        aria-label="Remove photo"
        hitSlop={space.sm}
        onPress={onRemove}
        style={styles.remove}
      >
        <Text style={styles.cross}>✕</Text>
      </Pressable>
    ) : (
      <View style={styles.road}>
        <Meter value={progress} of={1} color={colors.brandGreen} ground={colors.milk} />
      </View>
    )}
  </View>
)

const styles = StyleSheet.create({
  photo: { width: '100%', borderRadius: radius.md, backgroundColor: colors.page },
  remove: {
    position: 'absolute',
    top: space.sm,
    right: space.sm,
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: colors.veil,
  },
  cross: { ...type.title, color: colors.white },
  road: { position: 'absolute', left: space.md, right: space.md, bottom: space.md },
})
