/** Jest runs modules as plain scripts, which know no import(). */
const importByRequire = ({ template }) => ({
  visitor: {
    Import({ parentPath }) {
      const [name] = parentPath.node.arguments
      parentPath.replaceWith(
        template.expression.ast`Promise.resolve().then(() => require(${name}))`,
      )
    },
  },
})

module.exports = (api) => {
  api.cache(true)
  return {
    presets: [['babel-preset-expo', { 'react-compiler': { sources: () => true } }]],
    env: { test: { plugins: [importByRequire] } },
  }
}
