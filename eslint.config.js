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

const onePressable = {
  name: 'react-native',
  importNames: ['Pressable'],
  message: 'Take it from "@/core/ui/Pressable", which knows a slip of the finger from a press.',
}

const oneNavigation = {
  group: ['@react-navigation/*'],
  message:
    'Take it from "expo-router", which brings its own copy: two copies don’t see each other.',
}

/** What the phone's engine lacks, though Node, browsers or the type check know it. */
const missingOnPhones = [
  {
    property: 'toSorted',
    message: 'Phones don’t know it. Sort a copy: `[...list].sort(compare)`.',
  },
  ...['Object', 'Map'].map((object) => ({
    object,
    property: 'groupBy',
    message: 'Phones don’t know it. Fill a `Map` in a `for` loop.',
  })),
  {
    object: 'Array',
    property: 'fromAsync',
    message: 'Phones don’t know it. Use `await Promise.all(list.map(…))`, or a `for await` loop.',
  },
]

const missingOnIterators = {
  selector:
    'CallExpression > MemberExpression.callee[property.name=/^(map|filter|flatMap|reduce|forEach|some|every|find|take|drop|toArray)$/]' +
    ' > CallExpression.object[arguments.length=0] > MemberExpression.callee[property.name=/^(values|keys|entries)$/]',
  message: 'Phones know this for arrays only. Make one first: `[...things.values()].map(…)`.',
}

/** What the theme has names for. */
const useTheTheme = [
  {
    selector: 'Literal[value=/^#[0-9a-fA-F]{3,8}$|^rgba?\\(/]',
    message: 'Take a colour from `colors` in "@/core/ui/theme", or give it a name there.',
  },
  {
    selector: 'Property[key.name="fontSize"] > Literal',
    message: 'Take the text from `type` in "@/core/ui/theme", or give the size a name there.',
  },
]

/** Lists that people look things up in, and drawings: long, but never read from top to bottom. */
const tables = [
  'src/core/api/messagesByCode.ts',
  'src/core/i18n/sw.ts',
  'src/core/device/nairobi.ts',
  'src/rules/platformSettings.ts',
  'sandbox/listings/seed.ts',
  'sandbox/people/seed.ts',
  'sandbox/listings/pictures/**',
]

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
    languageOptions: { parserOptions: { projectService: true, tsconfigRootDir: process.cwd() } },
    rules: {
      // A promise that nobody waits for fails without a word. `void` says that this is meant.
      '@typescript-eslint/no-floating-promises': 'error',
      '@typescript-eslint/no-explicit-any': 'error',
      // The type check says the same, and knows more.
      '@typescript-eslint/no-unused-vars': 'off',
    },
  },
  {
    files: ['src/**'],
    rules: {
      // A phone shows nobody its console. Tell people with a toast, or the crash monitor.
      'no-console': 'error',
      'no-restricted-properties': ['error', ...missingOnPhones],
      'no-restricted-syntax': ['error', missingOnIterators],
    },
  },
  {
    files: ['src/**'],
    ignores: ['src/core/ui/Pressable.tsx'],
    rules: {
      'no-restricted-imports': ['error', { paths: [onePressable], patterns: [oneNavigation] }],
    },
  },
  {
    files: ['src/app/**', 'src/features/**'],
    rules: {
      'no-restricted-imports': [
        'error',
        { paths: [...useTheKit, onePressable], patterns: [oneNavigation] },
      ],
    },
  },
  {
    files: ['src/features/**', 'src/entities/**'],
    rules: { 'no-restricted-syntax': ['error', missingOnIterators, ...useTheTheme] },
  },
  {
    files: ['src/**', 'sandbox/**'],
    ignores: ['**/*.test.{ts,tsx}', ...tables],
    // Longer than that, it holds two things, and the second one is hard to find.
    rules: {
      'max-lines': ['error', { max: 250, skipBlankLines: true, skipComments: true }],
      'max-lines-per-function': ['error', { max: 120, skipBlankLines: true, skipComments: true }],
    },
  },
])
