import { Image, type ImageProps, type ImageStyle } from 'expo-image'
import { Platform, StyleSheet, type StyleProp } from 'react-native'

import { mediaUrl } from '@/core/api/media'

import { colors } from './theme'

/** Soft grey-greens, shown until a photo has loaded. */
const PHOTO_PLACEHOLDER = 'L6PZfSi_.AyE_3t7t7R**0o#DgR4'
/** A browser would draw them anew for each photo, so it gets them drawn. */
const DRAWN_PLACEHOLDER =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAwAAAAJCAIAAACJ2loDAAAA5UlEQVR42i3L7W7CMAyF4dz/RU2IbYiVFlqS2I7txPko9zF1THp+Hb92r72/RttH23sd3UY79P7vWHpxr9H/Chu1dNNu0kxbzb2Vt9GK20ffe+2mTck4lOQLB1OshY/6eFO3tzbMmlCBVZ4Tb1f2N8U1czSlqtyU3bDacjaKsk20nGE+4f0r+UlwywmM0ZhcK6WKZPBpvcLtFKcPWM60/XBclUImKATOVAsnAU/bDZbvuHzC40J+ZtiEglJUjC5z0kSMgcIDnzM+Zwr3dyEpCh2cJJSETDFhSOATej7OIIzCyAkSxV8KghNqEqYoFgAAAABJRU5ErkJggg=='
const PLACEHOLDER =
  Platform.OS === 'web' ? { uri: DRAWN_PLACEHOLDER } : { blurhash: PHOTO_PLACEHOLDER }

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
      placeholder={preview ? { uri: mediaUrl(preview) } : PLACEHOLDER}
      placeholderContentFit="cover"
      transition={200}
      accessible={label !== undefined}
      accessibilityLabel={label}
      style={[styles.picture, style]}
    />
  )
}

const styles = StyleSheet.create({ picture: { backgroundColor: colors.page } })
