import { basename } from 'node:path'

import config from '../../../app.config'
import { font } from '@/core/ui/theme'

test('the installed app has every typeface of the theme', () => {
  const [, options] = config.plugins?.find(([name]) => name === 'expo-font') ?? []
  const { fonts } = options as { fonts: string[] }
  expect(fonts.map((file) => basename(file, '.ttf')).sort()).toEqual(Object.values(font).sort())
})
