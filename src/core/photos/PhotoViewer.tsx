import { StatusBar } from 'expo-status-bar'
import { useState } from 'react'
import { Modal, StyleSheet, Text, useWindowDimensions, View } from 'react-native'
import { GestureHandlerRootView } from 'react-native-gesture-handler'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { mediaUrl } from '@/core/api/media'
import { Icon } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { tapsStay } from '@/core/ui/tapsStay'
import { colors, font, radius, space, type } from '@/core/ui/theme'

import { ZoomableImage } from './ZoomableImage'

/** The viewer needs this long to fade out before another screen opens. */
const CLOSING_MS = 250

type PhotoViewerProps = {
  /** The server's path or address of the photo. */
  uri: string
  visible: boolean
  onClose: () => void
  title?: string
  text?: string
  /** Adds the link "View post". Called once the viewer has closed. */
  onOpenPost?: () => void
}

/** One photo, full screen on black. A tap hides and shows everything but the photo. */
export function PhotoViewer({ visible, ...photo }: PhotoViewerProps) {
  return (
    <Modal
      visible={visible}
      animationType="fade"
      statusBarTranslucent
      navigationBarTranslucent
      supportedOrientations={['portrait', 'landscape']}
      onRequestClose={photo.onClose}
    >
      {visible && <Photo {...photo} />}
    </Modal>
  )
}

function Photo({ uri, onClose, title, text, onOpenPost }: Omit<PhotoViewerProps, 'visible'>) {
  const { width, height } = useWindowDimensions()
  const insets = useSafeAreaInsets()
  const [bare, setBare] = useState(false)

  const openPost = () => {
    onClose()
    setTimeout(() => onOpenPost?.(), CLOSING_MS)
  }

  return (
    <GestureHandlerRootView {...tapsStay} style={styles.ground}>
      <StatusBar style="light" hidden={bare} />
      <ZoomableImage
        uri={mediaUrl(uri)}
        width={width}
        height={height}
        label="Photo, full screen"
        onTap={() => setBare((was) => !was)}
        onPullDown={onClose}
      />
      {!bare && (
        <Pressable
          role="button"
          aria-label="Close photo"
          hitSlop={12}
          style={({ pressed }) => [
            styles.close,
            { top: insets.top + space.sm },
            pressed && styles.dimmed,
          ]}
          onPress={onClose}
        >
          <Icon name="close" size={20} color={colors.white} strokeWidth={2.2} />
        </Pressable>
      )}
      {!bare && Boolean(title || text || onOpenPost) && (
        <View style={[styles.caption, { paddingBottom: insets.bottom + space.lg }]}>
          {title ? (
            <Text numberOfLines={1} style={styles.title}>
              {title}
            </Text>
          ) : null}
          {text ? (
            <Text numberOfLines={3} style={styles.text}>
              {text}
            </Text>
          ) : null}
          {onOpenPost && (
            <Pressable role="link" hitSlop={8} style={styles.link} onPress={openPost}>
              <Text style={styles.linkText}>View post</Text>
            </Pressable>
          )}
        </View>
      )}
    </GestureHandlerRootView>
  )
}

const styles = StyleSheet.create({
  ground: { flex: 1, backgroundColor: '#000' },
  close: {
    position: 'absolute',
    left: space.lg,
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
    backgroundColor: 'rgba(0,0,0,0.55)',
  },
  dimmed: { opacity: 0.6 },
  caption: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    gap: space.xs,
    paddingTop: space.lg,
    paddingHorizontal: space.lg,
    backgroundColor: 'rgba(0,0,0,0.6)',
  },
  title: { ...type.body, fontFamily: font.bold, color: colors.white },
  text: { ...type.bodyS, color: colors.white },
  link: { alignSelf: 'flex-start', marginTop: space.xs },
  linkText: {
    ...type.bodyS,
    fontFamily: font.semibold,
    color: colors.white,
    textDecorationLine: 'underline',
  },
})
