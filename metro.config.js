const { createHash } = require('node:crypto')

const { getDefaultConfig } = require('expo/metro-config')

const config = getDefaultConfig(__dirname)

// A finished build has its settings written into the code, and the bundler's cache doesn't look at
// them: without this, a build for another server would still call the old one.
if (process.env.NODE_ENV === 'production') {
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
  config.cacheVersion += createHash('sha256').update(JSON.stringify(settings.sort())).digest('hex')

  // A module runs when something of it is first used, not when the first screen's modules name it.
  config.transformer.getTransformOptions = async () => ({
    transform: { experimentalImportSupport: true, inlineRequires: true },
  })
}

module.exports = config
