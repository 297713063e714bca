import { StatusBar } from 'expo-status-bar'
import type { ReactElement } from 'react'
import { Modal, StyleSheet, useWindowDimensions, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Icon } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { colors, radius, space } from '@/core/ui/theme'

import { PhotoPager } from './PhotoPager'

type PhotoPagesProps<Photo> = {
  photos: readonly Photo[]
  /** The photo to open at, from 0. Closed while there is none. */
  index: number | undefined
  onClose: () => void
  /** Draws a page, which is as wide as the window. */
  renderPhoto: (photo: Photo) => ReactElement
}

/** Photos full screen on black, one page each, with what the caller has to say about them. */
export function PhotoPages<Photo extends { id: string }>({
  photos,
  index,
  onClose,
  renderPhoto,
}: PhotoPagesProps<Photo>) {
  const { width } = useWindowDimensions()
  const { top } = useSafeAreaInsets()
  return (
    <Modal
      visible={index !== undefined}
      animationType="fade"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
    >
      <View style={styles.ground}>
        <StatusBar style="light" />
        {index === undefined ? null : (
          <PhotoPager
            photos={photos}
            width={width}
            start={index}
            onPage={() => {}}
            renderPhoto={renderPhoto}
          />
        )}
        <Pressable
          role="button"
          aria-label="Close photo"
          hitSlop={8}
          onPress={onClose}
          style={[styles.close, { top: top + space.sm }]}
        >
          <Icon name="close" size={20} color={colors.white} strokeWidth={2.2} />
        </Pressable>
      </View>
    </Modal>
  )
}

const styles = StyleSheet.create({
  ground: { flex: 1, backgroundColor: colors.black },
  close: {
    position: 'absolute',
    right: space.lg,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
    backgroundColor: colors.glass,
  },
})
