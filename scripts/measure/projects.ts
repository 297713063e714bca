import { cpSync, mkdirSync, readdirSync, symlinkSync, writeFileSync } from 'node:fs'
import { dirname, join, resolve } from 'node:path'

/** Writes files into a new project that has the app's libraries and settings. */
function createProject(project: string, files: Record<string, string>) {
  const write = (file: string, text: string) => {
    mkdirSync(dirname(join(project, file)), { recursive: true })
    writeFileSync(join(project, file), text)
  }
  for (const [file, text] of Object.entries(files)) write(file, text)
  symlinkSync(resolve('node_modules'), join(project, 'node_modules'))
  cpSync('metro.config.js', join(project, 'settings.js'))
  // The bundler's cache would show the screens of the last run's project, which is gone.
  write(
    'metro.config.js',
    "const config = require('./settings')\nconfig.cacheVersion += __dirname\nmodule.exports = config\n",
  )
}

const layout = (navigator: 'Stack' | 'Tabs') =>
  `export { ${navigator} as default } from 'expo-router'`

const line = (text: string) => `
  import { Text } from 'react-native'
  export default () => <Text aria-live="polite">${text}</Text>`

const START = `
  import { Redirect } from 'expo-router'
  export default () => <Redirect href="/signin" />`

/** The app's addresses with one line of text at each: no app that has as many starts sooner. */
export function createEmptyApp(project: string) {
  const pages = readdirSync('src/app', { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.tsx'))
    .map((file) => {
      if (file.endsWith('_layout.tsx'))
        return [file, layout(/^.tabs.._/.test(file) ? 'Tabs' : 'Stack')]
      return [file, file === 'index.tsx' ? START : line('Sign in')]
    })
  const expo = {
    name: 'empty',
    slug: 'empty',
    scheme: 'empty',
    platforms: ['web'],
    web: { output: 'single', bundler: 'metro' },
    plugins: [['expo-router', { sitemap: false }]],
    experiments: { reactCompiler: true },
  }
  createProject(project, {
    ...Object.fromEntries(pages.map(([file, text]) => [join('app', file ?? ''), text])),
    // The settings look which rules there are.
    'src/rules/index.ts': '',
    'app.json': JSON.stringify({ expo }),
    'package.json': JSON.stringify({ name: 'empty', main: 'expo-router/entry' }),
  })
}

/** The whole app, but for one line of text in place of a place's page. */
export function createAppWithEmptyPlace(project: string) {
  const parts = [
    'src',
    'assets',
    'app.config.ts',
    'babel.config.js',
    'scripts/straightToRules.js',
    'package.json',
    'tsconfig.json',
  ]
  for (const part of parts) cpSync(part, join(project, part), { recursive: true })
  createProject(project, { 'src/app/(tabs)/(explore)/listing/[id].tsx': line('A place') })
}
