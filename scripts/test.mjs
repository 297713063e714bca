/* Runs the tests. What follows "--" goes to the test runner: npm test -- src/rules/fees.test.ts */
import { spawnSync } from 'node:child_process'

import { installWhatIsMissing, ROOT } from './install.mjs'

installWhatIsMissing()
const { status } = spawnSync(
  process.execPath,
  ['node_modules/jest/bin/jest.js', ...process.argv.slice(2)],
  { cwd: ROOT, stdio: 'inherit' },
)
process.exit(status ?? 1)
