import { File, Paths } from 'expo-file-system'
import { getPendingResultAsync, launchCameraAsync } from 'expo-image-picker'
import { Image } from 'react-native'

import { lostPhoto } from './lostPhoto'
import { takePhoto } from './photos'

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
  expect(await lostPhoto()).toEqual({ place, image })
  expect(await lostPhoto()).toBeNull()
})

test('a photo that the phone hands over too soon is found where the camera saved it', async () => {
  save('of-another-day.jpg', 3)
  await closeBehindCamera()
  save('taken.jpg', 3)
  save('of-another-form.jpg', 3)
  const size = { width: 4000, height: 3000 }
  jest.spyOn(Image, 'getSize').mockResolvedValueOnce(size as never)
  expect((await lostPhoto())?.image).toEqual({ uri: expect.stringMatching(/taken.jpg$/), ...size })
})

test('a camera that was closed without a photo leaves none', async () => {
  save('of-another-day.jpg', 3)
  await closeBehindCamera()
  save('not-taken.jpg', 0)
  expect(await lostPhoto()).toBeNull()
})

test('a photo that arrived isn’t lost', async () => {
  expect(await takePhoto({ place })).not.toBeNull()
  save('taken.jpg', 3)
  expect(await lostPhoto()).toBeNull()
})
