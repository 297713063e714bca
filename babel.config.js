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
    presets: [
      [
        'babel-preset-expo',
        {
          'react-compiler': { sources: () => true },
          // Tests, too, run what the phone's engine gets, rather than what ever older ones would need.
          unstable_transformProfile: 'hermes-stable',
        },
      ],
    ],
    env: {
      test: { plugins: [importByRequire] },
      production: { plugins: ['./scripts/straightToRules.js'] },
    },
  }
}
