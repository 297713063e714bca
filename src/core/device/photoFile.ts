import { File } from 'expo-file-system'

/**
 * A picture on the phone as part of a form. The phone's `fetch` reads the bytes and the name off
 * this object; React Native's `{ uri, name, type }` makes it fail.
 */
class PhotoFile extends File {
  override get name() {
    return 'photo.jpg'
  }
}

export const photoFile = async (uri: string): Promise<Blob> => new PhotoFile(uri)
