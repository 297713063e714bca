const { defineConfig, globalIgnores } = require('eslint/config')
const expo = require('eslint-config-expo/flat')
const { TypeFlags } = require('typescript')

const handedClock = require('./scripts/handedClock')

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

/** What the app has once, around that of a library. */
const once = [
  {
    name: 'react-native',
    importNames: ['Pressable'],
    message: 'Take it from "@/core/ui/Pressable", which knows a slip of the finger from a press.',
  },
  {
    name: 'react-native-svg',
    message:
      'Take it from "@/core/ui/svg", which leaves drawing to the browser where there is one.',
  },
]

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

/** Rules that know the types, in words that say what to do here. Suggestions keep their own. */
const typed = expo.find(({ plugins }) => plugins?.['@typescript-eslint']).plugins[
  '@typescript-eslint'
].rules
function inOurWords(name, message) {
  const { meta, ...rule } = typed[name]
  const messages = Object.entries(meta.messages).map(([id, text]) => [
    id,
    /^(floating|voidReturn|noNonNull|preferNonNull)(?!Fix)/.test(id) ? message : text,
  ])
  return { ...rule, meta: { ...meta, messages: Object.fromEntries(messages) } }
}

const UNHEARD =
  'When this fails, nobody hears of it. A screen runs it with `useAction`, which tells people; elsewhere ' +
  '`await` it. `void` says that it can’t fail.'
const MAY_BE_MISSING =
  'This may be missing: look whether it is there. Where a reply of the server is needed, `needReply` ' +
  'tells people that it didn’t come.'

const BOX =
  'JSXElement[openingElement.name.name=/(View|Frame)$|^(Card|PriceCard|Pressable|Fields|FieldRow|HeadRow|Live|Locked)$/]'
const textInText = {
  meta: {
    type: 'problem',
    schema: [],
    messages: {
      bare:
        'On a phone, text in a box closes the app, even a lone space or 0. Put it into a `Text`; ' +
        'for `x && …`, which can leave an `x` such as 0, write `x ? … : null`.',
    },
  },
  create({ report, sourceCode }) {
    const has = (type, flags) =>
      type.isUnion() ? type.types.some((one) => has(one, flags)) : (type.flags & flags) !== 0
    return {
      [`${BOX} > JSXText[value=/\\S/]`]: (node) => report({ node, messageId: 'bare' }),
      [`${BOX} > JSXExpressionContainer`](node) {
        const type = sourceCode.parserServices.getTypeAtLocation(node.expression)
        // What is handed in, a `ReactNode`, could be anything, also a bigint.
        const isText = has(type, TypeFlags.StringLike | TypeFlags.NumberLike)
        if (isText && !has(type, TypeFlags.BigIntLike)) report({ node, messageId: 'bare' })
      },
    }
  },
}

const ours = {
  rules: {
    'text-in-text': textInText,
    'handed-clock': handedClock,
    'no-floating-promises': inOurWords('no-floating-promises', UNHEARD),
    'no-misused-promises': inOurWords('no-misused-promises', UNHEARD),
    'no-non-null-assertion': inOurWords('no-non-null-assertion', MAY_BE_MISSING),
    'no-cast-to-non-null': inOurWords('non-nullable-type-assertion-style', MAY_BE_MISSING),
  },
}

/** Each weight is a typeface of its own; for one that it doesn't know, a phone takes another. */
const oneTypeface = {
  selector:
    'Property[key.name="fontWeight"], Property[key.name="fontFamily"] > Literal[value!="monospace"]',
  message: 'Take the typeface from `font` in "@/core/ui/theme"; each weight has one of its own.',
}

const COLOUR = '/^#[0-9a-f]{3,8}$|\\brgba?\\(/i'
const oneColour = {
  selector: [
    `Literal[value=${COLOUR}]`,
    `TemplateElement[value.raw=${COLOUR}]`,
    'Property[key.name=/[cC]olor$/] > Literal[value=/^(?!transparent$)[a-z]+$/]',
    'JSXAttribute[name.name=/([cC]olor|fill|stroke)$/] > Literal[value=/^(?!none$)[a-z]+$/]',
    // A colour with something behind it, to let the ground through.
    'TemplateLiteral > MemberExpression[object.name="colors"]',
  ].join(),
  message: 'Take a colour from `colors` in "@/core/ui/theme", or give it a name there.',
}

const oneTextSize = {
  selector: 'Property[key.name="fontSize"]',
  message: 'Take the text from `type` in "@/core/ui/theme", or give the size a name there.',
}

const writtenTextSize = { ...oneTextSize, selector: `${oneTextSize.selector} > Literal` }

const oneHeading = {
  selector:
    'JSXOpeningElement[name.name="Text"] > JSXAttribute[name.name="role"][value.value="heading"]',
  message: 'Take `Heading` from "@/core/ui/Heading".',
}

const oneLive = {
  selector: 'JSXAttribute[name.name=/^(aria-live|accessibilityLiveRegion)$/]',
  message: 'Put it into `Live` from "@/core/ui/Live": alone, most phones say nothing.',
}

const oneAddress = {
  selector: 'CallExpression[callee.name="api"] > TemplateLiteral.arguments[expressions.length>0]',
  message: 'Put `at` from "@/core/api/client" before it, which encodes what people type.',
}

const writtenOut = {
  selector: ':matches(ObjectExpression > SpreadElement, JSXSpreadAttribute) > ObjectExpression',
  message: 'Write its fields out: within `...{ }`, a mistyped name is no error.',
}

/** What isn't ours draws itself, and knows the phone's words only. */
const oneAccessibility = {
  selector: [
    'JSXOpeningElement[name.name!=/^(GoogleMap|Image|Marker|Svg|Switch)$/] > JSXAttribute[name.name=/^accessibility(Role|Label)$/]',
    'ObjectExpression > Property[key.name=/^accessibility(Role|Label)$/]',
  ].join(),
  message: 'Call it `role` or `aria-label`, as everywhere.',
}

/** Packages, then ours by their place in the project, then what is near: the nearest last. */
const oursLast = {
  groups: [['builtin', 'external'], 'internal', ['parent', 'sibling', 'index']],
  pathGroups: [
    { pattern: 'node:*{,/**}', group: 'external', position: 'before' },
    { pattern: '@{,sandbox,test}/**', group: 'internal' },
    { pattern: '..{,/..,/../..,/../../..}/**', group: 'parent', position: 'before' },
  ],
  pathGroupsExcludedImportTypes: [],
  distinctGroup: false,
  'newlines-between': 'always',
  alphabetize: { order: 'asc', caseInsensitive: true },
}

const everywhere = [
  writtenOut,
  missingOnIterators,
  oneTypeface,
  oneHeading,
  oneLive,
  oneAddress,
  oneAccessibility,
]
const aboveTheKit = [...everywhere, oneColour]

/** Lists that people look things up in, and drawings: long, but never read from top to bottom. */
const tables = [
  'src/core/api/messagesByCode.ts',
  'src/core/i18n/sw.ts',
  'src/core/map/nairobi.ts',
  'src/rules/platformSettings.ts',
  'sandbox/listings/seed.ts',
  'sandbox/people/seed.ts',
  'sandbox/listings/pictures/**',
  'sandbox/*/words/**',
]

module.exports = defineConfig([
  globalIgnores(['dist/', 'android/', 'ios/', 'coverage/', '.expo/', 'expo-env.d.ts']),
  expo,
  {
    linterOptions: { reportUnusedDisableDirectives: 'error' },
    rules: {
      'no-restricted-imports': ['error', { patterns: [oneNavigation] }],
      'import/order': ['error', oursLast],
      'import/no-duplicates': ['error', { 'prefer-inline': true }],
      'import/no-empty-named-blocks': 'error',
    },
  },
  {
    files: ['**/*.{ts,tsx}'],
    languageOptions: { parserOptions: { projectService: true, tsconfigRootDir: process.cwd() } },
    plugins: { ours },
    rules: {
      'ours/no-floating-promises': 'error',
      'ours/no-misused-promises': 'error',
      'ours/text-in-text': 'error',
      '@typescript-eslint/no-explicit-any': 'error',
      'no-restricted-syntax': ['error', writtenOut],
      // The type check says the same, and knows more.
      '@typescript-eslint/no-unused-vars': 'off',
      'import/namespace': 'off',
    },
  },
  {
    files: ['src/**'],
    rules: {
      // A phone shows nobody its console. Tell people with a toast, or the crash monitor.
      'no-console': 'error',
      'no-restricted-properties': ['error', ...missingOnPhones],
      'no-restricted-syntax': ['error', ...everywhere],
    },
  },
  {
    files: ['src/**/*.{ts,tsx}'],
    ignores: ['**/*.test.{ts,tsx}'],
    rules: {
      'ours/handed-clock': 'error',
      'ours/no-non-null-assertion': 'error',
      'ours/no-cast-to-non-null': 'error',
    },
  },
  ...[
    ['src/core/ui/Heading.tsx', oneHeading],
    ['src/core/ui/Live.tsx', oneLive],
  ].map(([file, itsOwn]) => ({
    files: [file],
    rules: { 'no-restricted-syntax': ['error', ...everywhere.filter((rule) => rule !== itsOwn)] },
  })),
  {
    files: ['src/**'],
    ignores: ['src/core/ui/Pressable.tsx', 'src/core/ui/svg*'],
    rules: {
      'no-restricted-imports': ['error', { paths: once, patterns: [oneNavigation] }],
    },
  },
  {
    files: ['src/app/**', 'src/features/**'],
    rules: {
      'no-restricted-imports': [
        'error',
        { paths: [...useTheKit, ...once], patterns: [oneNavigation] },
      ],
      'no-restricted-syntax': ['error', ...aboveTheKit, oneTextSize],
    },
  },
  {
    // Its badges have letters as big as they are told.
    files: ['src/entities/**'],
    rules: { 'no-restricted-syntax': ['error', ...aboveTheKit, writtenTextSize] },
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
