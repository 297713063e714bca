import { readdirSync, readFileSync } from 'node:fs'

const KIT = 'src/core/ui'
const read = (folder: string, file: string) => readFileSync(`${folder}/${file}`, 'utf8')
const piecesOf = (folder: string) =>
  readdirSync(folder).filter((file) => /^\w+\.tsx$/.test(file) && !file.includes('.test.'))

test('the kit shows every piece that screens are built from', () => {
  const shown = new Set<string>()
  const show = (text: string, from: RegExp) => {
    for (const [, piece = ''] of text.matchAll(from)) {
      if (shown.has(piece)) continue
      shown.add(piece)
      if (piecesOf(KIT).includes(`${piece}.tsx`)) show(read(KIT, `${piece}.tsx`), /'\.\/(\w+)'/g)
    }
  }
  for (const file of piecesOf('src/features/kit')) {
    show(read('src/features/kit', file), /'@\/core\/ui\/(\w+)'/g)
  }
  const missing = piecesOf(KIT).filter((file) => !shown.has(file.replace('.tsx', '')))
  expect(missing).toEqual([])
})
