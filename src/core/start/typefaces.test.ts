import { basename } from 'node:path'

import { font } from '@/core/ui/theme'

import config from '../../../app.config'

test('the installed app has every typeface of the theme', () => {
  const [, options] = config.plugins?.find(([name]) => name === 'expo-font') ?? []
  const { fonts } = options as { fonts: string[] }
  expect(fonts.map((file) => basename(file, '.ttf')).sort()).toEqual(Object.values(font).sort())
})
