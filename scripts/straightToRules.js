const { readFileSync } = require('node:fs')
const { join } = require('node:path')

const DOOR = '@/rules'

/** Of each rule, by its name, the module that has it. */
function findHomes(parse, folder) {
  const exportsOf = (module) =>
    parse(readFileSync(join(folder, `${module}.ts`), 'utf8'), {
      babelrc: false,
      configFile: false,
      parserOpts: { plugins: ['typescript'] },
    }).program.body.filter(({ type }) => type.startsWith('Export'))

  const namesIn = ({ declaration, specifiers }) =>
    declaration
      ? (declaration.declarations ?? [declaration]).map(({ id }) => id.name)
      : specifiers.map(({ exported }) => exported.name)

  const homes = new Map()
  for (const way of exportsOf('index')) {
    const home = way.source.value
    const rules = way.type === 'ExportAllDeclaration' ? exportsOf(home) : [way]
    for (const name of rules.flatMap(namesIn)) homes.set(name, home.replace('.', DOOR))
  }
  return homes
}

/**
 * Leads each import of a rule straight to its module. People write one door, `@/rules`, but who goes
 * through it runs all the rules there are, and the first screen needs a few of them.
 */
module.exports = ({ parseSync, types }, _options, project) => {
  const homes = findHomes(parseSync, join(project, 'src/rules'))
  const lead = (specifier) => {
    const home = homes.get(specifier.imported.name) ?? DOOR
    return types.importDeclaration([specifier], types.stringLiteral(home))
  }
  return {
    visitor: {
      Program(program) {
        const doors = program.get('body').filter(({ node }) => node.source?.value === DOOR)
        for (const door of doors) door.replaceWithMultiple(door.node.specifiers.map(lead))
        if (doors.length > 0) program.scope.crawl()
      },
    },
  }
}
