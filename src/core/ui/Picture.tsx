import { Image, type ImageProps, type ImageStyle } from 'expo-image'
import { StyleSheet, type StyleProp } from 'react-native'

import { mediaUrl } from '@/core/api/media'

import { colors } from './theme'

/** Soft grey-greens, shown until a photo has loaded. */
export const PHOTO_PLACEHOLDER = 'L6PZfSi_.AyE_3t7t7R**0o#DgR4'

type PictureProps = Pick<ImageProps, 'contentFit' | 'contentPosition' | 'priority' | 'onLoad'> & {
  /** The server's path or address of the version that suits the size shown. */
  path: string | null | undefined
  /** A smaller version that the phone probably has already, to show until this one has loaded. */
  preview?: string
  /** What the picture shows. Without it a screen reader passes it by. */
  label?: string
  /** Gives the size: the picture has none of its own. */
  style?: StyleProp<ImageStyle>
}

/** A photo from the server. In a list, a recycled row never shows the photo of the row before. */
export function Picture({ path, preview, label, style, ...image }: PictureProps) {
  const uri = mediaUrl(path)
  return (
    <Image
      {...image}
      source={uri}
      recyclingKey={uri ?? null}
      placeholder={preview ? { uri: mediaUrl(preview) } : { blurhash: PHOTO_PLACEHOLDER }}
      placeholderContentFit="cover"
      transition={200}
      accessible={label !== undefined}
      accessibilityLabel={label}
      style={[styles.picture, style]}
    />
  )
}

const styles = StyleSheet.create({ picture: { backgroundColor: colors.page } })
