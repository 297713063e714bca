const { createHash } = require('node:crypto')
const { readFileSync, readdirSync } = require('node:fs')
const { getDefaultConfig } = require('expo/metro-config')

const config = getDefaultConfig(__dirname)

/** Which modules have which rules. */
const rules = () =>
  readdirSync('src/rules')
    .filter((file) => file.endsWith('.ts') && !file.endsWith('.test.ts'))
    .map((file) => [file, readFileSync(`src/rules/${file}`, 'utf8').match(/^export .*/gm)])

// A finished build has its settings written into the code, and the place of each rule that it uses.
// The bundler's cache looks at neither: without this, a build for another server would still call the
// old one, and a rule that has moved would be gone.
if (process.env.NODE_ENV === 'production') {
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
  const written = JSON.stringify([settings.sort(), rules()])
  config.cacheVersion += createHash('sha256').update(written).digest('hex')

  // A module runs when something of it is first used, not when the first screen's modules name it.
  config.transformer.getTransformOptions = async () => ({
    transform: { experimentalImportSupport: true, inlineRequires: true },
  })
}

module.exports = config
