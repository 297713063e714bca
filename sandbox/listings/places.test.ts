/*
 * Checks the made-up places and what the sandbox answers about them: searching, free times,
 * reviews and saved lists. `openSandbox` gives a world, clients for people by their role (`appOf`)
 * and a clock to move on (`pass`). Tests that write or move the clock open a sandbox of their own,
 * while those that only read share one per group. The `AWKWARD` ids name places with a known
 * peculiarity, so expected numbers such as 38 reviews or three free spots depend on the seed.
 */
import type { Listing, ListingSummary, ReviewPage } from '@/core/api/records/listing'
import {
  freeSpots,
  GROUP_RULES,
  groupOf,
  HOUR_MS,
  isOpenThrough,
  LISTING_CATEGORIES,
  packSettingsProblem,
  serviceItemProblem,
  validateOpeningHours,
  validatePriceRules,
  validateStaySettings,
} from '@/rules'

import { openSandbox, tuesdayAt } from '../testClient'
import { drawPhoto } from './pictures/draw'
import type { PlaceRecord } from './records'
import { AWKWARD } from './seed'

const HERE = 'lat=-1.2676&lng=36.8108'

/** What a host's own form would say against a place, or nothing. */
function problemsOf({ stay, service, ...listing }: PlaceRecord): unknown[] {
  // Stay and service are taken out of the rest because they have checks of their own. The outcome
  // is a list in which null, false and undefined are dropped at the end, so a check reports a
  // problem by returning something truthy.
  const { category, openingHours, priceRules, pricePerHour, pricePerDay, dayPassPrice } = listing
  // Aircraft may do without any price; for other groups that counts as a problem.
  const canBeQuoted = groupOf(category) === 'aircraft'
  return [
    openingHours && validateOpeningHours(openingHours),
    priceRules && validatePriceRules(priceRules),
    pricePerHour || pricePerDay || dayPassPrice || service || canBeQuoted ? null : 'NO_PRICE',
    packSettingsProblem({
      count: listing.packVisits,
      priceCents: listing.packPrice,
      validDays: listing.packValidDays,
    }),
    // Nobody buys a pack that costs more than coming as often without it.
    (listing.packPrice ?? 0) > (listing.packVisits ?? 0) * (dayPassPrice ?? 0) && 'DEAR_PACK',
    ...(service?.items.map((item) => serviceItemProblem(category, item)) ?? []),
    stay &&
      validateStaySettings({
        ...stay,
        category,
        nightlyCents: pricePerDay,
        cleaningCents: stay.cleaningFeeCents ?? 0,
        extraGuestCents: stay.extraGuestFeeCents ?? 0,
      }),
  ].filter(Boolean)
}

describe('the places', () => {
  const { world } = openSandbox()
  const places = [...world.listings.values()]

  it('are many, of every category, and such as hosts could have made', () => {
    expect(places.length).toBeGreaterThan(300)
    expect(new Set(places.map(({ category }) => category)).size).toBe(LISTING_CATEGORIES.length)
    expect(new Set(places.map(({ title }) => title)).size).toBe(places.length)

    // Each line starts with the title, so a line longer than one holds a problem, and a failure
    // shows which place it belongs to.
    const wrong = places.map((place) => [place.title, ...problemsOf(place)])
    expect(wrong.filter((line) => line.length > 1)).toEqual([])
    // Compared by id with the one place that is meant to lack photos: a second bare place fails
    // this, and so does giving that one its photos.
    const bare = places.filter(
      ({ images, category }) => images.length < GROUP_RULES[groupOf(category)].minPhotos,
    )
    expect(bare.map(({ id }) => id)).toEqual([AWKWARD.noPhoto])
  })

  it('are the same at every start', () => {
    // The comparison goes deep, into `inside` as well, so a value left to real chance instead of
    // the key would show here.
    const again = openSandbox(tuesdayAt('10:00')).world.listings
    expect([...again.values()]).toEqual(places)
  })

  it('have photos that can be drawn, each its own', () => {
    // Two places with photos from each category, and all photos of those. A failed sum doesn't
    // throw but ends up as a word in the drawing, which is what the pattern looks for. The set
    // then shows that no two drawings are alike.
    const photos = LISTING_CATEGORIES.flatMap((category) =>
      places
        .filter((place) => place.category === category && place.images.length > 0)
        .slice(0, 2)
        .flatMap((place) => place.images.map((_, index) => drawPhoto(place, index, 'card'))),
    )
    expect(photos.filter((svg) => /NaN|undefined|Infinity/.test(svg))).toEqual([])
    expect(new Set(photos).size).toBe(photos.length)
  })
})

describe('finding places', () => {
  const { appOf } = openSandbox()
  const asha = appOf('renter')
  const near = (query: string) => asha<ListingSummary[]>('GET', `/listings/nearby?${HERE}&${query}`)

  it('lists what can be booked within the radius, the nearest first', async () => {
    const sports = await near('category=sports&radius_km=3')
    const distances = sports.map(({ distance_m }) => distance_m)
    expect(distances).toEqual([...distances].sort((a, b) => a - b))
    // The order was checked just before, so the last is the farthest and stands for the rest. An
    // empty list would fail here too, as undefined is no number.
    expect(distances[distances.length - 1]).toBeLessThanOrEqual(3000)
    expect(sports.map(({ id }) => id)).toContain(AWKWARD.own)
    expect(sports.map(({ id }) => id)).not.toContain(AWKWARD.paused)
  })

  it('brings aircraft with the cars, unless one type is asked for', async () => {
    const groups = new Set(
      (await near('category=car&radius_km=50')).map((p) => groupOf(p.category)),
    )
    expect([...groups].sort()).toEqual(['aircraft', 'car'])
    // `type` names a single category within the group, so the aircraft drop out again.
    const vans = await near('category=car&radius_km=50&type=van')
    expect(new Set(vans.map(({ category }) => category))).toEqual(new Set(['van']))
  })

  it('never tells where a home is', async () => {
    // A second sandbox gives the true positions to compare with. That works because places are the
    // same at every start, ids included.
    const { world } = openSandbox()
    for (const shown of await near('category=stays&radius_km=50')) {
      const real = world.listings.get(shown.id)
      const page = await asha<Listing>('GET', `/listings/${shown.id}`)
      // The list and the page must give the same position, and it must not be the true one. The
      // address may be a part of the real one but not the whole.
      expect(page).toMatchObject({ latitude: shown.latitude, longitude: shown.longitude })
      expect(page.latitude).not.toBe(real?.latitude)
      expect(real?.addressText).toContain(page.addressText)
      expect(page.addressText).not.toBe(real?.addressText)
    }
  })

  it('has the times taken that the awkward places promise', async () => {
    const freeAt = async (id: string, clock: string) => {
      const [start, end] = [tuesdayAt(clock), tuesdayAt(clock) + HOUR_MS]
      const range = `from=${new Date(start).toISOString()}&to=${new Date(end).toISOString()}`
      const taken = await asha<{ start: string; end: string; spots: number }[]>(
        'GET',
        `/listings/${id}/booked?${range}`,
      )
      const { capacity, openingHours } = await asha<Listing>('GET', `/listings/${id}`)
      const windows = taken.map(({ spots, ...time }) => ({
        spots,
        start: new Date(time.start),
        end: new Date(time.end),
      }))
      // Opening hours come first: a closed place has no bookings and would otherwise look free.
      // Without a capacity it counts as one spot, in line with `buildPlace`, which stores null for
      // most places that hold one.
      const isOpen = isOpenThrough(openingHours ?? null, start, end)
      return isOpen ? freeSpots(capacity ?? 1, windows, start, end) : 'closed'
    }
    expect(await freeAt(AWKWARD.fullAtSix, '18:00')).toBe(0)
    expect(await freeAt(AWKWARD.fullAtSix, '20:00')).toBe(1)
    expect(await freeAt(AWKWARD.threeLeft, '18:00')).toBe(3)
    expect(await freeAt(AWKWARD.closedToday, '12:00')).toBe('closed')
    expect(await freeAt(AWKWARD.roundTheClock, '03:00')).toBe(1)
  })
})

describe('reviews', () => {
  // An empty cursor is falsy, so the first page is asked for without a query.
  const pageOf = (
    app: ReturnType<ReturnType<typeof openSandbox>['appOf']>,
    id: string,
    cursor = '',
  ) => app<ReviewPage>('GET', `/listings/${id}/reviews${cursor && `?cursor=${cursor}`}`)

  it('come page by page, each once', async () => {
    const asha = openSandbox().appOf('renter')
    const ids: string[] = []
    let cursor: string | null | undefined = ''
    // The empty string starts the loop and a missing cursor ends it. On the last page the distinct
    // ids must match the summary's count, while the length checked after the loop counts repeats
    // as well.
    while (cursor !== null && cursor !== undefined) {
      const page: ReviewPage = await pageOf(asha, AWKWARD.own, cursor)
      ids.push(...page.reviews.map(({ id }) => id))
      cursor = page.nextCursor
      if (!cursor) expect(new Set(ids).size).toBe(page.summary.count)
    }
    expect(ids).toHaveLength(38)
  })

  it('can be answered by the owner, who may correct the answer for two days', async () => {
    const { appOf, pass } = openSandbox()
    const brian = appOf('owner')
    const { reviews } = await pageOf(brian, AWKWARD.own)
    // Taken before any answer is given, so the later calls all concern the same review.
    const open = reviews.find(({ ownerResponse }) => !ownerResponse)?.id
    const answer = (app: typeof brian, text: string) =>
      app('POST', `/reviews/${open}/response`, { text })

    // Neither refusal may leave an answer behind, or the two days would start too early.
    await expect(answer(appOf('renter'), 'Karibu')).rejects.toThrow('NOT_YOUR_LISTING')
    await expect(answer(brian, 'Call 0712 345 678')).rejects.toThrow('CONTACT_DETAILS_NOT_ALLOWED')
    await answer(brian, 'Karibu tena')
    // The correction comes 47 hours after the first answer and is accepted. One more hour makes
    // 48, and it is refused although the correction is only an hour old: the time runs from the
    // first answer. The final check shows that the late text changed nothing.
    pass(47 * HOUR_MS)
    await answer(brian, 'Karibu tena!')
    pass(HOUR_MS)
    await expect(answer(brian, 'Too late')).rejects.toThrow('ALREADY_REPLIED')
    const later = await pageOf(brian, AWKWARD.own)
    expect(later.reviews.find(({ id }) => id === open)?.ownerResponse).toBe('Karibu tena!')
  })

  it('disappear, stars and all, once three people have reported them', async () => {
    const { appOf } = openSandbox()
    const asha = appOf('renter')
    const before = await pageOf(asha, AWKWARD.ownReview)
    const [hers] = before.reviews
    const report = (app: typeof asha) =>
      app('POST', `/reviews/${hers?.id}/report`, { reason: 'fake' })

    await expect(report(asha)).rejects.toThrow('CANNOT_REPORT_OWN')
    const kevin = appOf('latecomer')
    // One person reports twice but counts once, so after these three calls there are two reporters
    // and the review is still there. The approver's report is the third.
    for (const app of [kevin, kevin, appOf('booker')]) await report(app)
    expect((await pageOf(asha, AWKWARD.ownReview)).reviews[0]?.id).toBe(hers?.id)
    await report(appOf('approver'))
    const after = await pageOf(asha, AWKWARD.ownReview)
    expect(after.reviews[0]?.id).not.toBe(hers?.id)
    const page = await asha<Listing>('GET', `/listings/${AWKWARD.ownReview}`)
    // The listing keeps a count and an average of its own, so both must follow when a review goes.
    expect(page.reviewCount).toBe(before.summary.count - 1)
    expect(page.avgRating).toBe(after.summary.average)
  })
})

describe('saved lists', () => {
  it('take what the heart saves into the list used last, and belong to one person', async () => {
    const { appOf, pass } = openSandbox()
    const asha = appOf('renter')
    // Without a `wishlist_id` the choice of list is left to the sandbox, which is what several
    // steps below rely on.
    const change = (what: 'save' | 'unsave', id: string, wishlist_id?: string) =>
      asha<{ wishlist: { id: string; name: string } } | undefined>('POST', `/wishlists/${what}`, {
        kind: 'listing',
        id,
        wishlist_id,
      })
    const saved = async () =>
      (await asha<{ listings: string[] }>('GET', '/wishlists/saved-ids')).listings

    const first = await change('save', AWKWARD.own)
    const { id: weekend } = await asha<{ id: string }>('POST', '/wishlists', { name: ' Weekend ' })
    // Moves the clock so that the new list is used at a later time than the first one. 'Last used'
    // would otherwise hang on a tie.
    pass(1000)
    await change('save', AWKWARD.own, weekend)
    // No list is named, so this goes to the one used a moment ago. The name also shows that the
    // blanks around ' Weekend ' were cut off.
    expect(await change('save', AWKWARD.paused)).toMatchObject({ wishlist: { name: 'Weekend' } })
    expect((await saved()).sort()).toEqual([AWKWARD.own, AWKWARD.paused].sort())
    // The newest comes first: the paused place, which can't be booked, then the renter's earlier
    // save.
    expect(await asha('GET', `/wishlists/${weekend}`)).toMatchObject({
      items: [{ available: false }, { available: true }],
    })

    // Leaves only the named list. The place is still in the first one, so its heart stays filled.
    await change('unsave', AWKWARD.own, weekend)
    expect(await saved()).toContain(AWKWARD.own)
    expect(await asha('GET', `/wishlists?kind=listing&id=${AWKWARD.own}`)).toMatchObject([
      { id: first?.wishlist.id, has: true },
      { id: weekend, has: false },
    ])
    // With no list named it goes from the first list, although the other was used later. The
    // paused place stays saved.
    await change('unsave', AWKWARD.own)
    expect(await saved()).toEqual([AWKWARD.paused])
    // Someone else's list is answered as if it didn't exist, not as forbidden.
    await expect(appOf('owner')('GET', `/wishlists/${weekend}`)).rejects.toThrow('NOT_FOUND')
  })
})
