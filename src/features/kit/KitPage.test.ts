import { readdirSync, readFileSync } from 'node:fs'

const SHELVES = ['ui', 'photos', 'map']
const piecesOf = (folder: string) =>
  readdirSync(folder).filter((file) => /^[A-Z]\w+\.tsx$/.test(file) && !file.includes('.test.'))

test('the kit shows every piece that screens are built from', () => {
  const kit = new Set(
    SHELVES.flatMap((shelf) =>
      piecesOf(`src/core/${shelf}`).map((file) => `${shelf}/${file.replace('.tsx', '')}`),
    ),
  )
  const shown = new Set<string>()
  const show = (file: string, ownShelf = '') => {
    const imports = /'(?:@\/core\/(\w+)|\.)\/(\w+)'/g
    for (const [, shelf = ownShelf, name = ''] of readFileSync(file, 'utf8').matchAll(imports)) {
      const piece = `${shelf}/${name}`
      if (!kit.has(piece) || shown.has(piece)) continue
      shown.add(piece)
      show(`src/core/${piece}.tsx`, shelf)
    }
  }
  for (const file of piecesOf('src/features/kit')) show(`src/features/kit/${file}`)
  expect([...kit].filter((piece) => !shown.has(piece))).toEqual([])
})
