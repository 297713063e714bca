// The business runs on Nairobi time; a phone or a build machine may not.
process.env.TZ = 'America/Los_Angeles'

const alias = { '^@/(.*)$': '<rootDir>/src/$1', '^@(sandbox|test)/(.*)$': '<rootDir>/$1/$2' }

/** People get what the React Compiler makes of the app, so that is what tests run. */
const SOURCE = '\\.[jt]sx?$'
const [babel, options] = require('jest-expo/android/jest-preset').transform[SOURCE]
const caller = { ...options.caller, supportsReactCompiler: true }

/** Packages that ship only as modules, or as source, and so need the same treatment as ours. */
const letThrough = [
  'react-native',
  '@react-native',
  'expo',
  '@expo/.*',
  '@expo-google-fonts/.*',
  'standard-navigation',
  '@shopify/flash-list',
  '@noble',
  'hono',
  '@hono',
  'firebase',
  '@firebase',
  '@sentry/react-native',
].join('|')

module.exports = {
  // A busy build machine is many times slower than a desk; a test that hangs still ends.
  testTimeout: 30_000,
  // Each test file leaves some of it behind. In the end, a process has half a second to give that
  // back: with more, a busy machine is too slow, and Jest takes it for a test that goes on.
  workerIdleMemoryLimit: '500MB',
  projects: [
    {
      displayName: 'rules',
      testEnvironment: 'node',
      testMatch: ['<rootDir>/src/rules/**/*.test.ts', '<rootDir>/sandbox/**/*.test.ts'],
      moduleNameMapper: alias,
      transformIgnorePatterns: ['/node_modules/(?!(@noble|hono|@hono|expo)/)'],
    },
    {
      displayName: 'app',
      // The plain preset is the iPhone's, where the hardware back button does nothing.
      preset: 'jest-expo/android',
      transform: { [SOURCE]: [babel, { ...options, caller }] },
      testMatch: ['<rootDir>/src/**/*.test.{ts,tsx}', '<rootDir>/test/**/*.test.tsx'],
      testPathIgnorePatterns: ['/node_modules/', '<rootDir>/src/rules/'],
      // The router brings Android's widgets for toolbars, which we have none of.
      moduleNameMapper: { ...alias, '^@expo/ui/jetpack-compose$': '<rootDir>/test/noWidgets.ts' },
      setupFilesAfterEnv: ['<rootDir>/test/setup.ts'],
      transformIgnorePatterns: [`/node_modules/(?!(${letThrough})/?)`],
    },
  ],
}
