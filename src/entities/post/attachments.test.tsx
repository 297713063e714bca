import { useQuery } from '@tanstack/react-query'
import { render } from '@testing-library/react-native'
import { StyleSheet } from 'react-native'

import type { ListingSummary } from '@/core/api/records/listing'
import type { Post, PostAdventure } from '@/core/api/records/post'
import { colors } from '@/core/ui/theme'
import { ListingTile } from '@/entities/listing/ListingTile'
import { personId } from '@sandbox/people/seed'
import { appWith, PITCH } from '@sandbox/testClient'
import { asRead } from '@test/asRead'
import { act, createSandbox, fireEvent, openApp, screen } from '@test/openApp'
import { press, see, standIn } from '@test/person'

import { AdventureAttachment } from './AdventureAttachment'
import { AttachmentChip } from './AttachmentChip'
import { ListingAttachment } from './ListingAttachment'
import { postQuery } from './queries'

const CLASS: PostAdventure = {
  id: 'a1',
  kind: 'class',
  title: 'Sunrise yoga',
  subtitle: 'Yoga · Kilimani',
  state: 'open',
  nextAt: '2027-01-03T03:00:00Z',
  spotsLeft: 1,
  priceCents: 150_000,
}
const WHEN = 'Sun, 3 Jan · 06:00'

test.each<[activity: Partial<PostAdventure>, facts: string, pill: string, spoken: string]>([
  [{}, `${WHEN} · KES 1,500 · 1 spot left`, 'Book', `${WHEN}, 1 spot left. Book`],
  [{ kind: 'event', spotsLeft: 11 }, `${WHEN} · KES 1,500`, 'Get tickets', `${WHEN}. Get tickets`],
  [{ kind: 'hunt' as 'class', spotsLeft: null }, `${WHEN} · KES 1,500`, 'Join', `${WHEN}. Join`],
  [{ priceCents: 0, spotsLeft: 0 }, `${WHEN} · Free · 0 spots left`, 'Book', ''],
  [{ state: 'sold_out', spotsLeft: 4 }, `${WHEN} · KES 1,500 · Sold out`, 'Waitlist', ''],
  [
    { state: 'ended', nextAt: null, priceCents: undefined },
    'Free · No dates coming up',
    'View',
    'No dates coming up. View',
  ],
  [{ state: 'paused' as 'open' }, `${WHEN} · KES 1,500 · 1 spot left`, 'Book', ''],
])('an activity that is %o', (activity, facts, pill, spoken) => {
  const a = { ...CLASS, ...activity }
  render(<AdventureAttachment a={a} />)
  const card = screen.getByRole('button', { name: new RegExp(`^Sunrise yoga\\. .*${spoken}$`) })
  expect(screen.getByText(facts, { normalizer: asRead })).toBeTruthy()

  const isOpen = a.state === 'open'
  expect(screen.getByText(`${pill} ›`)).toHaveStyle({
    backgroundColor: isOpen ? colors.lime : colors.page,
  })
  const note = screen.queryByText(/^(\d+.spots?.left|Sold.out|No.dates.coming.up)$/)
  if (note) expect(note).toHaveStyle({ color: isOpen ? colors.warning : colors.muted })
  expect(StyleSheet.flatten(card.props.style).opacity).toBe(a.state === 'ended' ? 0.6 : undefined)
})

test('a place has the price of its tile, and can still be looked at when it can’t be booked', async () => {
  const sandbox = createSandbox()
  const place = sandbox.world.listings.get(PITCH)!
  // Its own cover costs more than that of other pitches.
  place.insuranceTier = 'premium'
  const asRenter = appWith(sandbox, sandbox.world.people.get(personId('renter'))!)
  const nearby = `/listings/nearby?category=sports&lat=${place.latitude}&lng=${place.longitude}&radius_km=1`
  const item = (await asRenter<ListingSummary[]>('GET', nearby)).find(({ id }) => id === PITCH)!
  const { id } = await asRenter<Post>('POST', '/wall/posts', { content: 'Here', listing_id: PITCH })

  function Page() {
    const { data } = useQuery(postQuery(id))
    return (
      <>
        <ListingTile item={item} onPress={() => {}} />
        {data?.post.listing ? <ListingAttachment l={data.post.listing} /> : null}
      </>
    )
  }
  const routes = { index: Page, 'listing/[id]': standIn('The place') }
  const { queryClient, app } = await openApp('/', { routes, sandbox, as: 'renter' })
  const tile = await screen.findByRole('button', { name: /including fees/ })
  const [, price = ''] = /, (KES .*) including fees/.exec(tile.props.accessibilityLabel) ?? []
  expect(price).toMatch(/^KES [\d,]+\/hr/)
  await see(`${price} · ★ ${item.rating?.toFixed(1)} (${item.review_count})`)
  await see('Book ›')

  place.status = 'paused'
  await act(() => queryClient.invalidateQueries({ queryKey: ['wall'] }))
  await see('View ›')
  await press(/No longer available$/)
  await see('The place')
  expect(app.getPathname()).toBe(`/listing/${PITCH}`)
})

test('what is attached can be taken off again', () => {
  const remove = jest.fn()
  render(<AttachmentChip title="Sunrise yoga" onRemove={remove} />)
  act(() => fireEvent.press(screen.getByRole('button', { name: 'Remove attachment' })))
  expect(remove).toHaveBeenCalledTimes(1)
})
