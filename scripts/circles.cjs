/**
 * No imports in a circle. Those of types may go round, since nothing is left of them when the code runs.
 * They are taken out before anything is followed: of all circles that an import belongs to,
 * dependency-cruiser looks at one, and if that has a type in it, the others pass.
 */
const { options } = require('../.dependency-cruiser.cjs')

module.exports = {
  forbidden: [
    {
      name: 'no-circles',
      comment:
        'These files import each other in a circle, so one of them runs before what it needs is ' +
        'there. Move what both need into a file of its own.',
      severity: 'error',
      from: {},
      to: { circular: true },
    },
  ],
  options: { ...options, tsPreCompilationDeps: false },
}
