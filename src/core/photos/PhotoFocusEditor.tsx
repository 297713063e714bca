import { Image } from 'expo-image'
import { useState } from 'react'
import { Modal, ScrollView, StyleSheet, Text, View, type GestureResponderEvent } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Pressable } from '@/core/ui/Pressable'
import { colors, font, radius, space, type } from '@/core/ui/theme'

import { FRAMES, isPortrait } from './photoFrames'

const STAGE_HEIGHT = 320
const MARKER = 36

/** Fractions of the photo's width and height, from its top left corner. */
export type FocalPoint = { x: number; y: number }

const CENTRE: FocalPoint = { x: 0.5, y: 0.5 }

type Photo = {
  /** The full photo's address. */
  uri: string
  /** In pixels. */
  width: number
  height: number
}

type PhotoFocusEditorProps = Photo & {
  visible: boolean
  initial?: FocalPoint | null
  /** The caller closes the editor, once the point is stored. */
  onSave: (point: FocalPoint) => void
  onClose: () => void
  saving?: boolean
  /** Why it couldn't be saved. */
  error?: string
}

/** Lets an owner tap the main thing in a photo, which cards and the listing page keep in view. */
export function PhotoFocusEditor({ visible, ...editor }: PhotoFocusEditorProps) {
  return (
    <Modal
      visible={visible}
      animationType="slide"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={editor.onClose}
    >
      {visible && <Editor {...editor} />}
    </Modal>
  )
}

function Editor({
  initial,
  onSave,
  onClose,
  saving = false,
  error,
  ...photo
}: Omit<PhotoFocusEditorProps, 'visible'>) {
  const insets = useSafeAreaInsets()
  const [point, setPoint] = useState(initial ?? CENTRE)

  return (
    <View style={[styles.editor, { paddingTop: insets.top, paddingBottom: insets.bottom }]}>
      <View style={styles.bar}>
        <Pressable role="button" hitSlop={12} style={styles.side} onPress={onClose}>
          <Text style={styles.cancel}>Cancel</Text>
        </Pressable>
        <Heading style={styles.title}>What to keep in view</Heading>
        <View style={styles.side} />
      </View>
      <ScrollView contentContainerStyle={styles.content}>
        <Text style={styles.help}>
          Tap the main thing in this photo — the pitch, the bed, the car. Cards and your listing
          page keep it in view.
        </Text>
        <Stage photo={photo} point={point} onPoint={setPoint} />
        {isPortrait(photo.width, photo.height) && (
          <View style={styles.tip}>
            <Text style={styles.tipText}>
              Portrait photo: cards show a wide strip of it, so pick what matters most. Landscape
              photos fill cards best — especially for your cover.
            </Text>
          </View>
        )}
        <Text style={styles.caption}>HOW IT WILL LOOK</Text>
        <View style={styles.previews}>
          <Preview
            photo={photo}
            point={point}
            ratio={FRAMES.card}
            width={150}
            label="Search & Explore cards"
          />
          <Preview
            photo={photo}
            point={point}
            ratio={FRAMES.hero}
            width={150}
            label="Your listing page"
          />
          <Preview
            photo={photo}
            point={point}
            ratio={FRAMES.thumb}
            width={84}
            label="Map & lists"
          />
        </View>
        <Text style={styles.note}>
          On your listing page, photos that don’t fit the frame are shown whole, and renters can
          pinch to zoom.
        </Text>
      </ScrollView>
      <View style={styles.foot}>
        <ErrorText>{error}</ErrorText>
        <Button title="Save" loading={saving} onPress={() => onSave(point)} />
      </View>
    </View>
  )
}

type StageProps = { photo: Photo; point: FocalPoint; onPoint: (point: FocalPoint) => void }

/** The whole photo, with a marker on the point. */
function Stage({ photo, point, onPoint }: StageProps) {
  const [size, setSize] = useState<{ width: number; height: number }>()
  const drawn = size && wholeWithin(size, photo)

  const tap = ({ nativeEvent }: GestureResponderEvent) => {
    const touched = drawn && pointAt(nativeEvent, drawn)
    if (touched) onPoint(touched)
  }

  return (
    <View
      accessible
      aria-label="Photo — tap the main subject"
      style={styles.stage}
      onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}
      // Told where the finger was lifted, and not at all if it has scrolled the page.
      onStartShouldSetResponder={() => true}
      onResponderRelease={tap}
    >
      {drawn && (
        <>
          <Image source={photo.uri} style={[styles.placed, drawn]} />
          <View
            style={[
              styles.marker,
              {
                left: drawn.left + point.x * drawn.width - MARKER / 2,
                top: drawn.top + point.y * drawn.height - MARKER / 2,
              },
            ]}
          >
            <View style={styles.markerDot} />
          </View>
        </>
      )}
    </View>
  )
}

type Size = { width: number; height: number }
type Placed = Size & { left: number; top: number }

/** Where a photo lies when it is shown whole in the middle of a stage. */
function wholeWithin(stage: Size, photo: Size): Placed {
  const scale = Math.min(stage.width / photo.width, stage.height / photo.height)
  const width = photo.width * scale
  const height = photo.height * scale
  return { width, height, left: (stage.width - width) / 2, top: (stage.height - height) / 2 }
}

/** The point of the photo under a tap on the stage; none beside the photo. */
function pointAt(
  { locationX, locationY }: { locationX: number; locationY: number },
  drawn: Placed,
): FocalPoint | undefined {
  const x = (locationX - drawn.left) / drawn.width
  const y = (locationY - drawn.top) / drawn.height
  if (x < 0 || x > 1 || y < 0 || y > 1) return undefined
  return { x: Math.round(x * 1000) / 1000, y: Math.round(y * 1000) / 1000 }
}

type PreviewProps = {
  photo: Photo
  point: FocalPoint
  ratio: number
  width: number
  label: string
}

/** The photo as a frame will show it. */
function Preview({ photo, point, ratio, width, label }: PreviewProps) {
  const frame = { width, height: Math.round(width / ratio) }
  return (
    <View style={{ width }}>
      <View style={[styles.frame, frame]}>
        <Image source={photo.uri} style={[styles.placed, covering(frame, photo, point)]} />
      </View>
      <Text style={styles.previewLabel}>{label}</Text>
    </View>
  )
}

/** Where a photo lies when it fills a frame with the point as near the middle as it goes. */
export function covering(frame: Size, photo: Size, point: FocalPoint): Placed {
  const scale = Math.max(frame.width / photo.width, frame.height / photo.height)
  const width = photo.width * scale
  const height = photo.height * scale
  const shift = (at: number, drawn: number, shown: number) =>
    -Math.min(Math.max(at * drawn - shown / 2, 0), drawn - shown)
  return {
    width,
    height,
    left: shift(point.x, width, frame.width),
    top: shift(point.y, height, frame.height),
  }
}

const styles = StyleSheet.create({
  editor: { flex: 1, backgroundColor: colors.white },
  bar: { flexDirection: 'row', alignItems: 'center', padding: space.lg },
  // Wider with large letters.
  side: { minWidth: 64 },
  cancel: { ...type.body, color: colors.forest },
  title: { ...type.body, flex: 1, fontFamily: font.bold, textAlign: 'center' },
  content: { paddingBottom: space.xl },
  help: { ...type.bodyS, paddingHorizontal: space.lg, paddingBottom: space.lg },
  stage: {
    height: STAGE_HEIGHT,
    overflow: 'hidden',
    backgroundColor: '#111',
    // Touches are counted from its own corner, not from that of the photo in it.
    pointerEvents: 'box-only',
  },
  placed: { position: 'absolute' },
  marker: {
    position: 'absolute',
    width: MARKER,
    height: MARKER,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: MARKER / 2,
    borderWidth: 2.5,
    borderColor: colors.white,
    backgroundColor: 'rgba(200,241,53,0.35)',
  },
  markerDot: { width: 8, height: 8, borderRadius: 4, backgroundColor: colors.lime },
  tip: {
    margin: space.lg,
    marginBottom: 0,
    padding: space.md,
    borderRadius: radius.md,
    backgroundColor: colors.forestTint,
  },
  tipText: { ...type.bodyS, color: colors.forest },
  caption: {
    ...type.caption,
    fontFamily: font.semibold,
    letterSpacing: 0.6,
    marginTop: space.xl,
    marginHorizontal: space.lg,
    marginBottom: space.md,
  },
  previews: { flexDirection: 'row', flexWrap: 'wrap', gap: space.lg, paddingHorizontal: space.lg },
  frame: { overflow: 'hidden', borderRadius: radius.sm, backgroundColor: colors.page },
  previewLabel: { ...type.caption, marginTop: space.xs },
  note: { ...type.caption, margin: space.lg },
  foot: { padding: space.lg, borderTopWidth: 1, borderTopColor: colors.border },
})
