import { useState } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

import { Picture } from '@/core/ui/Picture'
import { Pressable } from '@/core/ui/Pressable'

import type { PhotoViewer } from './PhotoViewer'

type OpeningPictureProps = {
  /** The server's path or address of the photo. */
  path: string
  /** What the picture shows. */
  label: string
  /** Gives the size. */
  style?: StyleProp<ViewStyle>
}

/** A photo that a tap shows full screen, to be looked at closely. */
export function OpeningPicture({ path, label, style }: OpeningPictureProps) {
  const [isOpen, setOpen] = useState(false)
  // Pinching takes a megabyte of code, which loads when somebody first opens a photo.
  const [Viewer, setViewer] = useState<typeof PhotoViewer>()
  const open = async () => {
    setOpen(true)
    const { PhotoViewer: loaded } = await import('./PhotoViewer')
    setViewer(() => loaded)
  }
  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${label}, open photo`}
        style={style}
        onPress={() => void open().catch(() => {})}
      >
        <Picture path={path} style={{ flex: 1 }} />
      </Pressable>
      {Viewer && (
        <Viewer uri={path} title={label} visible={isOpen} onClose={() => setOpen(false)} />
      )}
    </>
  )
}
