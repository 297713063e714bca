import { useState, type ComponentProps } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

import { Picture } from '@/core/ui/Picture'
import { Pressable } from '@/core/ui/Pressable'

import type { PhotoViewer } from './PhotoViewer'

type Viewed = ComponentProps<typeof PhotoViewer>

type OpeningPictureProps = Pick<Viewed, 'text' | 'onOpenPost'> & {
  /** The server's path or address of the photo. */
  path: string
  /** The larger version that opens, if there is one. */
  full?: string
  /** What the picture shows. */
  label: string
  /** Stands above the opened photo in place of the label. */
  title?: string
  /** Gives the size. */
  style?: StyleProp<ViewStyle>
}

/** A photo that a tap shows full screen, to be looked at closely. */
export function OpeningPicture({
  path,
  full = path,
  label,
  title = label,
  style,
  ...viewed
}: OpeningPictureProps) {
  // In a list, the next photo that comes in its place isn’t open.
  const [opened, setOpened] = useState<string>()
  const [Viewer, setViewer] = useState<typeof PhotoViewer>()
  const open = async () => {
    setOpened(full)
    const { PhotoViewer: loaded } = await import('./fullScreen')
    setViewer(() => loaded)
  }
  return (
    <>
      <Pressable
        role="button"
        aria-label={`${label}, open full screen`}
        style={style}
        onPress={() => void open().catch(() => {})}
      >
        <Picture path={path} style={{ flex: 1 }} />
      </Pressable>
      {Viewer && (
        <Viewer
          {...viewed}
          uri={full}
          title={title}
          visible={opened === full}
          onClose={() => setOpened(undefined)}
        />
      )}
    </>
  )
}
