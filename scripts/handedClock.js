const ts = require('typescript')

/*
 * The React Compiler keeps what was drawn until something handed to it changes. So nothing that is
 * drawn may look at the clock by itself, also not by way of other functions: it would show the first
 * time for ever. This rule follows each call of a component or hook into what it calls.
 */

const DRAWS = /^(use[A-Z]|[A-Z]\w*[a-z])/
/** They run the function that they are given at once, and not when something happens. */
const RUNS = /^(map|flatMap|filter|find\w*|some|every|reduce|sort|forEach|useMemo)$/

function nameOf(fn) {
  let node = fn
  // memo(function Card() {}) is called like what it is assigned to.
  while (ts.isCallExpression(node.parent)) node = node.parent
  return (fn.name ?? (ts.isVariableDeclaration(node.parent) ? node.parent.name : fn)).getText()
}

const looksAtClock = (call) =>
  ts.isNewExpression(call)
    ? call.getText() === 'new Date()'
    : ['serverNow', 'Date.now'].includes(call.expression.getText())

const isForLater = ({ parent }) =>
  ts.isJsxAttribute(parent) && /^on[A-Z]/.test(parent.name.getText())

/** A function that gives nothing back is for later, too. */
const acts = (type) =>
  type.isUnion()
    ? type.types.some((one) => one.flags & ts.TypeFlags.Void || one.symbol?.name === 'Promise')
    : Boolean(type.flags & ts.TypeFlags.VoidLike) || type.symbol?.name === 'Promise'

/** Makes a function that finds what looks at the clock in a piece of code, while that runs. */
function clockFinder(checker) {
  /** What is known of a function: whether it looks by itself, or in place of which arguments. */
  const known = new Map()

  function looks(fn, given) {
    // A hook has an error of its own.
    if (!fn?.body || DRAWS.test(nameOf(fn))) return false
    if (!known.has(fn)) {
      // It may call itself.
      known.set(fn, { always: false, unless: [] })
      known.set(fn, {
        always: find(fn.body).length > 0,
        unless: fn.parameters.map(({ initializer }) => find(initializer).length > 0),
      })
    }
    const { always, unless } = known.get(fn)
    return always || unless.slice(given).includes(true)
  }

  const signaturesOf = (value) => checker.getTypeAtLocation(value).getCallSignatures()
  const isOneThatLooks = (value) =>
    signaturesOf(value).some((one) => !acts(one.getReturnType()) && looks(one.declaration, 1))

  function isAtFault(node) {
    if (ts.isNewExpression(node)) return looksAtClock(node)
    if (ts.isJsxExpression(node)) {
      return node.expression && !isForLater(node) && isOneThatLooks(node.expression)
    }
    if (!ts.isCallExpression(node)) return false
    const { expression, arguments: given } = node
    return (
      looksAtClock(node) ||
      signaturesOf(expression).some(({ declaration }) => looks(declaration, given.length)) ||
      (RUNS.test((expression.name ?? expression).getText()) && given.some(isOneThatLooks))
    )
  }

  function find(code, found = []) {
    if (!code || ts.isFunctionLike(code)) return found
    if (isAtFault(code)) found.push(code)
    else ts.forEachChild(code, (part) => void find(part, found))
    return found
  }
  return find
}

/** Functions are followed once for all files. */
const finders = new WeakMap()

module.exports = {
  meta: {
    type: 'problem',
    schema: [],
    messages: {
      still:
        'This looks at the clock, and would stand still once it is drawn. Hand it the time from `useNow`, ' +
        'or the day from `useToday`.',
    },
  },
  create({ report, sourceCode }) {
    const { program, esTreeNodeToTSNodeMap, tsNodeToESTreeNodeMap } = sourceCode.parserServices
    if (!finders.has(program)) finders.set(program, clockFinder(program.getTypeChecker()))
    const find = finders.get(program)
    return {
      ':function'(node) {
        const fn = esTreeNodeToTSNodeMap.get(node)
        if (!DRAWS.test(nameOf(fn))) return
        for (const found of find(fn.body)) {
          report({ node: tsNodeToESTreeNodeMap.get(found), messageId: 'still' })
        }
      },
    }
  },
}
