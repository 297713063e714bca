/**
 * Which way imports may go. `npm run check` shows the comment of the rule that was broken. Circles have
 * a rule of their own, in scripts/circles.cjs.
 */
const TESTS = String.raw`\.test\.tsx?$`

const floors = ['app', 'features', 'entities', 'core', 'rules']
const downwardsOnly = floors.slice(1).map((floor, index) => ({
  name: `${floor}-knows-nothing-above`,
  comment:
    `src/${floor} may not import from ${floors.slice(0, index + 1).join(' or ')}: what is below must ` +
    'work without what is above. Move the shared piece down, or hand it in as a prop or an argument.',
  severity: 'error',
  from: { path: `^src/${floor}/`, pathNot: TESTS },
  to: { path: `^src/(${floors.slice(0, index + 1).join('|')})/` },
}))

module.exports = {
  forbidden: [
    ...downwardsOnly,
    {
      name: 'features-stand-alone',
      comment:
        'One area of features uses another. What both need moves down: what is asked or shown of a ' +
        'thing of the business into src/entities, a piece of the kit into src/core/ui.',
      severity: 'error',
      from: { path: '^src/features/([^/]+)/', pathNot: TESTS },
      to: { path: '^src/features/', pathNot: '^src/features/$1/' },
    },
    {
      name: 'rules-have-one-door',
      comment:
        'Import rules from "@/rules". If a name is missing there, add it to src/rules/index.ts.',
      severity: 'error',
      from: { pathNot: '^(src/rules|scripts/measure)/' },
      to: { path: '^src/rules/(?!index\\.ts$)' },
    },
    {
      name: 'app-stands-without-the-sandbox',
      comment:
        'The app talks to a server only through src/core/api; the sandbox, the tests and the scripts ' +
        'never become part of it.',
      severity: 'error',
      from: { path: '^src/', pathNot: TESTS },
      to: { path: `^(sandbox|test|e2e|scripts)/|${TESTS}` },
    },
    {
      name: 'sandbox-uses-rules-and-records-only',
      comment:
        'The sandbox stands in for a server, which has none of the app’s code: only "@/rules" and ' +
        'the types in "@/core/api/records" are shared.',
      severity: 'error',
      from: { path: '^sandbox/' },
      to: { path: '^src/', pathNot: '^src/(rules/index\\.ts$|core/api/records/)' },
    },
    {
      name: 'app-needs-real-dependencies',
      comment: 'The app uses a package that stands under devDependencies. Move it to dependencies.',
      severity: 'error',
      from: { path: '^src/', pathNot: TESTS },
      to: { dependencyTypes: ['npm-dev'], dependencyTypesNot: ['type-only', 'npm'] },
    },
    {
      name: 'packages-are-named',
      comment:
        'This package is here only because another one uses it, and goes when that one changes. ' +
        'Install it: npx expo install NAME.',
      severity: 'error',
      from: {},
      to: { dependencyTypes: ['npm-no-pkg', 'npm-unknown'] },
    },
  ],
  options: {
    doNotFollow: { path: 'node_modules' },
    tsConfig: { fileName: 'tsconfig.json' },
    tsPreCompilationDeps: true,
    enhancedResolveOptions: {
      exportsFields: ['exports'],
      conditionNames: ['import', 'require', 'node', 'default', 'types'],
      extensions: ['.ts', '.tsx', '.web.ts', '.web.tsx', '.js', '.mjs', '.cjs', '.json'],
    },
  },
}
