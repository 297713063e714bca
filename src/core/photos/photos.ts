import * as ImagePicker from 'expo-image-picker'

import { awayFor, type PhotoPlace } from './lostPhotos'

/** A picture on the phone. Some sources don't tell its size. */
export type PickedImage = { uri: string; width?: number; height?: number }

const STILL = { mediaTypes: 'images', quality: 1 } as const

/** Whether the camera may be used; asks the person for it. */
export const askForCamera = async () => (await ImagePicker.requestCameraPermissionsAsync()).granted

/** Whether the gallery may be read. Newer phones always say yes: they hand over only what is picked. */
export const askForGallery = async () =>
  (await ImagePicker.requestMediaLibraryPermissionsAsync()).granted

type PlaceOption = {
  /** By this `lostPhotos` gives back what was picked when the phone has closed the app meanwhile. */
  place?: PhotoPlace
}

/** One picture from the camera, once it may be used; null when the person thinks better of it. */
export async function takePhoto({
  facing = 'back',
  place,
}: PlaceOption & { facing?: 'back' | 'front' } = {}): Promise<PickedImage | null> {
  const { CameraType, launchCameraAsync } = ImagePicker
  const take = () =>
    launchCameraAsync({
      ...STILL,
      cameraType: facing === 'front' ? CameraType.front : CameraType.back,
    })
  const { assets } = await (place ? awayFor(place, 'camera', take) : take())
  return assets?.[0] ?? null
}

/**
 * Pictures from the gallery, in the order chosen; none when the person cancels. Older phones let
 * people choose more than `limit`.
 */
export async function choosePhotos({
  limit = 1,
  place,
}: PlaceOption & { limit?: number } = {}): Promise<PickedImage[]> {
  const choose = () =>
    ImagePicker.launchImageLibraryAsync({
      ...STILL,
      allowsMultipleSelection: limit > 1,
      orderedSelection: limit > 1,
      selectionLimit: limit,
    })
  const { assets } = await (place ? awayFor(place, 'library', choose) : choose())
  return assets ?? []
}

/** One picture from the gallery, cut to a square by the person. */
export async function chooseSquarePhoto(): Promise<PickedImage | null> {
  const { assets } = await ImagePicker.launchImageLibraryAsync({
    ...STILL,
    quality: 0.9,
    allowsEditing: true,
    aspect: [1, 1],
  })
  return assets?.[0] ?? null
}
