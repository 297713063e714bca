/*
 * Runs a program of this project, as `npm run` starts it, once all is installed that it needs:
 *
 *     node scripts/run.mjs e2e/run.ts sign-in
 */
import { spawn } from 'node:child_process'

import { installWhatIsMissing, ROOT } from './install.mjs'

installWhatIsMissing()
const [file, ...options] = process.argv.slice(2)
const readingTypes = file.endsWith('.ts') ? ['--import', 'tsx'] : []
const program = spawn(process.execPath, [...readingTypes, file, ...options], {
  cwd: ROOT,
  stdio: 'inherit',
})
// Ctrl-C reaches both by itself; whoever ends this one means the program.
process.on('SIGINT', () => {})
process.on('SIGTERM', () => program.kill())
program.on('exit', (status) => (process.exitCode = status ?? 1))
