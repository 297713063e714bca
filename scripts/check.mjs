/* Everything that can be said about the code without running it. */
import { spawn } from 'node:child_process'

import { installWhatIsMissing, ROOT } from './install.mjs'

const CHECKS = [
  {
    name: 'Types',
    // The first command writes down which addresses the app has, so that a wrong one is an error.
    commands: [
      ['expo/bin/cli', 'customize', 'tsconfig.json'],
      ['typescript/bin/tsc', '--noEmit'],
    ],
    advice:
      'Something is used in another way than it was declared. Each line names file and place.',
  },
  {
    name: 'Lint',
    commands: [['eslint/bin/eslint.js', '.', '--max-warnings', '0']],
    advice: 'Each line says what to use instead. "npx eslint --fix FILE" mends the simple ones.',
  },
  {
    name: 'Imports',
    commands: [[], ['--config', 'scripts/circles.cjs']].map((options) => [
      'dependency-cruiser/bin/dependency-cruise.mjs',
      ...options,
      ...['--output-type', 'err-long'],
      ...['src', 'sandbox', 'test', 'e2e', 'scripts'],
    ]),
    advice:
      'Imports go downwards only, app → features → entities → core → rules, and never in a circle.\n' +
      'docs/architecture.md tells why.',
  },
  {
    name: 'Formatting',
    commands: [['prettier/bin/prettier.cjs', '--check', '.']],
    advice: '"npm run format" mends all of these.',
  },
]

const run = ([script, ...args]) =>
  new Promise((resolve) => {
    const child = spawn(process.execPath, [`node_modules/${script}`, ...args], {
      cwd: ROOT,
      env: { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
      stdio: ['ignore', 'pipe', 'pipe'],
    })
    let output = ''
    for (const stream of [child.stdout, child.stderr]) {
      stream.setEncoding('utf8').on('data', (text) => (output += text))
    }
    child.on('close', (status) => resolve({ passed: status === 0, output: output.trim() }))
  })

async function runInTurn(commands) {
  let last
  for (const command of commands) {
    last = await run(command)
    if (!last.passed) break
  }
  return last
}

installWhatIsMissing()
const running = CHECKS.map(({ commands }) => runInTurn(commands))
const failures = []
for (const [index, { name, advice }] of CHECKS.entries()) {
  const { passed, output } = await running[index]
  console.log(`${passed ? '✓' : '✗'} ${name}`)
  if (!passed) failures.push(`\n${name}:\n\n${output}\n\n${advice}\n`)
}
// Last, where people look.
for (const failure of failures) console.log(failure)
console.log(`${CHECKS.length - failures.length} passed, ${failures.length} failed`)
process.exitCode = failures.length > 0 ? 1 : 0
