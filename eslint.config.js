const { defineConfig, globalIgnores } = require('eslint/config')
const expo = require('eslint-config-expo/flat')

/** Raw components of React Native that the kit in src/core/ui has a better one for. */
const useTheKit = [
  {
    importNames: ['Alert'],
    message:
      'It shows at most three buttons on Android and nothing in a browser. Ask with `ask` from "@/core/ui/dialog".',
  },
  {
    importNames: ['Button', 'TouchableOpacity', 'TouchableHighlight'],
    message:
      'Use `Button` from "@/core/ui/Button", or `Pressable` for something that is no button.',
  },
  {
    importNames: ['TextInput'],
    message:
      'Use `Field` from "@/core/ui/Field": it brings the label, the hint and the error with it.',
  },
  {
    importNames: ['Image', 'ImageBackground'],
    message:
      'Use `Picture` from "@/core/ui/Picture": it loads the size that is shown and keeps it on the phone.',
  },
  {
    importNames: ['FlatList', 'SectionList', 'VirtualizedList'],
    message: 'Use `List` from "@/core/ui/List": it stays smooth with hundreds of rows.',
  },
  {
    importNames: ['Modal'],
    message:
      'Use `OptionSheet` from "@/core/ui/OptionSheet" or `ask` from "@/core/ui/dialog"; a whole screen is a route.',
  },
].map((rule) => ({ name: 'react-native', ...rule }))

const oneNavigation = {
  group: ['@react-navigation/*'],
  message:
    'Take it from "expo-router", which brings its own copy: two copies don’t see each other.',
}

module.exports = defineConfig([
  globalIgnores([
    'dist/',
    'android/',
    'ios/',
    'coverage/',
    '.expo/',
    'expo-env.d.ts',
    'e2e/build/',
  ]),
  expo,
  {
    linterOptions: { reportUnusedDisableDirectives: 'error' },
    rules: { 'no-restricted-imports': ['error', { patterns: [oneNavigation] }] },
  },
  {
    files: ['**/*.{ts,tsx}'],
    rules: {
      '@typescript-eslint/no-explicit-any': 'error',
      // The type check says the same, and knows more.
      '@typescript-eslint/no-unused-vars': 'off',
    },
  },
  {
    files: ['src/**'],
    // A phone shows nobody its console. Tell people with a toast, or the crash monitor.
    rules: { 'no-console': 'error' },
  },
  {
    files: ['src/app/**', 'src/features/**'],
    rules: {
      'no-restricted-imports': ['error', { paths: useTheKit, patterns: [oneNavigation] }],
    },
  },
])
