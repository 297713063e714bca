import { draftOf, menuBody, menuProblem, mergeMenu, newItem, settleMenu } from './menu'

const item = (id: string, name: string, shillings: number) =>
  draftOf({ id, name, priceCents: shillings * 100, durationMin: 60, where: 'both' })
const fade = item('1', 'Fade', 500)
const braids = item('2', 'Braids', 6000)

test.each([
  ['nothing', [], /at least one/],
  ['a letter for a name', [{ ...fade, name: ' x ' }], /a name/],
  ['too cheap', [{ ...fade, price: '99' }], /at least KES 100/],
  ['a price that could be two', [{ ...fade, price: '12,50' }], /at least KES 100/],
] as const)('a menu with %s can’t be saved', (_, items, problem) => {
  expect(menuProblem(items)).toMatch(problem)
})

test('only dear services take a deposit, and all fit where the provider works', () => {
  const wanted = { depositPercent: 30, where: 'home' } as const
  const body = menuBody(
    [
      { ...fade, ...wanted, price: '4,999' },
      { ...braids, ...wanted, price: '5000' },
    ],
    ['shop'],
  )
  expect(body.map(({ deposit_percent, where }) => [deposit_percent, where])).toEqual([
    [null, 'shop'],
    [30, 'shop'],
  ])
})

test('two people change one menu, and neither loses anything', () => {
  const shave = item('3', 'Shave', 300)
  const dearer = { ...fade, price: '600' }
  const theirs = { ...braids, price: '7000' }
  const added = newItem('shop')
  expect(mergeMenu([fade, braids], [dearer, braids, added], [fade, theirs, shave])).toEqual([
    ...[dearer, theirs, added, shave],
  ])
  // One has taken a service off, the other hasn't touched it.
  expect(mergeMenu([fade, braids], [fade, braids], [fade])).toEqual([fade])
})

test('what is typed while a menu is saved stays', () => {
  const added = { ...newItem('both'), name: 'Wash' }
  const saved = [fade, { ...item('9', 'Wash', 300) }]
  const typed = [fade, { ...added, name: 'Wash and dry' }]
  expect(settleMenu(typed, [fade, added], saved)).toEqual([
    fade,
    { ...added, id: '9', name: 'Wash and dry' },
  ])
  expect(settleMenu([fade, added], [fade, added], saved)).toEqual(saved)
})
