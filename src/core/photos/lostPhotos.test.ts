import { File, Paths } from 'expo-file-system'
import {
  getPendingResultAsync,
  launchCameraAsync,
  launchImageLibraryAsync,
} from 'expo-image-picker'
import { Image } from 'react-native'

import { lostPhotos } from './lostPhotos'
import { choosePhotos, takePhoto } from './photos'

const place = { form: 'condition:b1', slot: 'front' }

/** A picture in the picker's folder. The test's clock stands right after it. */
function save(name: string, bytes: number) {
  const file = new File(Paths.cache, 'ImagePicker', name)
  file.create({ intermediates: true, overwrite: true })
  file.write(new Uint8Array(bytes))
  jest.spyOn(Date, 'now').mockReturnValue((file.lastModified ?? 0) + 1)
}

/** The phone closes the app behind its camera: whoever waits for the photo never hears of it. */
async function closeBehindCamera() {
  jest.mocked(launchCameraAsync).mockReturnValueOnce(new Promise(() => {}))
  void takePhoto({ place })
  await new Promise(setImmediate)
}

test('a photo that the phone hands over at the next start goes where it belongs, once', async () => {
  await closeBehindCamera()
  const image = { uri: 'file:///late.jpg', width: 3000, height: 4000 }
  jest.mocked(getPendingResultAsync).mockResolvedValueOnce({ canceled: false, assets: [image] })
  expect(await lostPhotos()).toEqual({ place, images: [image] })
  expect(await lostPhotos()).toBeNull()
})

test('a photo that the phone hands over too soon is found where the camera saved it', async () => {
  save('of-another-day.jpg', 3)
  await closeBehindCamera()
  save('taken.jpg', 3)
  save('of-another-form.jpg', 3)
  const size = { width: 4000, height: 3000 }
  jest.spyOn(Image, 'getSize').mockResolvedValueOnce(size as never)
  expect((await lostPhotos())?.images).toEqual([
    { uri: expect.stringMatching(/taken.jpg$/), ...size },
  ])
})

test('all that was chosen in the gallery comes back, and nothing else that lies about', async () => {
  const closeBehindGallery = async () => {
    jest.mocked(launchImageLibraryAsync).mockReturnValueOnce(new Promise(() => {}))
    void choosePhotos({ limit: 4, place })
    await new Promise(setImmediate)
  }
  await closeBehindGallery()
  const assets = ['one', 'two'].map((name) => ({ uri: `file:///${name}.jpg`, width: 4, height: 3 }))
  jest.mocked(getPendingResultAsync).mockResolvedValueOnce({ canceled: false, assets })
  expect(await lostPhotos()).toEqual({ place, images: assets })

  await closeBehindGallery()
  save('of-another-form.jpg', 3)
  expect(await lostPhotos()).toBeNull()
})

test('a camera that was closed without a photo leaves none', async () => {
  save('of-another-day.jpg', 3)
  await closeBehindCamera()
  save('not-taken.jpg', 0)
  expect(await lostPhotos()).toBeNull()
})

test('a photo that arrived isn’t lost', async () => {
  expect(await takePhoto({ place })).not.toBeNull()
  save('taken.jpg', 3)
  expect(await lostPhotos()).toBeNull()
})
