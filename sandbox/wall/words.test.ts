/*
 * Holds the posts that the sandbox starts with to the rules for new ones, and to the world around
 * them: mentions, attachments and photos must lead somewhere, and teams may only report results
 * that they had. Whoever adds a line to the scripts in `words` will meet these checks.
 */
import type { PostPage } from '@/core/api/records/post'
import { DAY_MS, detectLeakage, extractMentions, POST_MAX_CHARS, postLength } from '@/rules'

import { resultsOf } from '../matches/figures'
import { allTeams } from '../teams/teams'
import { openSandbox, tuesdayAt } from '../testClient'
import { allPosts } from './posts'
import { postsFor } from './view'

it('starts with a month of posts that the server would have taken, with all that they show', async () => {
  const { world, appOf, personOf, fetch } = openSandbox()
  const posts: PostPage['items'] = []
  // Goes on until a page has no `nextBefore`; `!=` ends it on null and undefined alike.
  for (let before: string | null | undefined = ''; before != null;) {
    const page: PostPage = await appOf('renter')('GET', `/wall/feed?tab=all&before=${before}`)
    posts.push(...page.items)
    before = page.nextBefore
  }
  expect(posts.length).toBeGreaterThanOrEqual(300)
  // Pins the order too: the top line of the newest script comes first.
  expect(posts.slice(0, 2).map(({ content }) => content.slice(0, 18))).toEqual([
    'New lights at Mpak',
    'What a second half',
  ])

  // Posts without text are dropped, or they would count as repeats of each other.
  const said = allPosts(world).flatMap(({ content }) => content || [])
  expect(new Set(said).size).toBe(said.length)
  const names = [
    ...[...world.people.values()].map(({ record }) => record.handle),
    ...[...world.companies.values()].map(({ handle }) => handle),
    ...allTeams(world).map(({ handle }) => handle),
  ]
  for (const content of said) {
    expect(postLength(content)).toBeLessThanOrEqual(POST_MAX_CHARS)
    // The text is put beside the level so that a failure shows which post it was.
    expect([content, detectLeakage(content).level]).not.toContain('high')
    expect(names).toEqual(expect.arrayContaining(extractMentions(content)))
  }
  const { view } = postsFor(world, personOf('renter'))
  for (const post of allPosts(world)) {
    if (!post.attached) continue
    const { adventure, listing, pickup } = view(post)
    // If `view` drops the attachment, the id is undefined and this fails.
    expect([post.content, (adventure ?? listing ?? pickup)?.id]).toContain(post.attached.id)
  }
  const photos = posts.flatMap(({ photo }) => photo?.url ?? [])
  expect(photos.length).toBeGreaterThan(60)
  for (const url of photos) {
    const reply = await fetch(new Request(`http://sandbox/v1/${url}`))
    expect([url, reply.status]).toEqual([url, 200])
  }
})

it.each(['00:30', '10:00', '23:30'])(
  'lets teams tell only of results that they had, at %s',
  (clock) => {
    const { world } = openSandbox(tuesdayAt(clock))
    const told = allPosts(world).flatMap(({ teamId, content, at }) => {
      const [, word, score = ''] = /^(Won|Beat|Drew|Lost)\b.*?(\d+–\d+)/.exec(content) ?? []
      return teamId && word ? [{ teamId, word, score, at, content }] : []
    })
    expect(told.length).toBeGreaterThan(5)
    for (const { teamId, word, score, at, content } of told) {
      const had = resultsOf(world, teamId)
        .filter(({ endedAt }) => endedAt && endedAt < at && endedAt > at - 4 * DAY_MS)
        .map(({ final, home }) => {
          const [own, theirs] =
            home.id === teamId ? [final.home, final.away] : [final.away, final.home]
          const words = own > theirs ? ['Won', 'Beat'] : own < theirs ? ['Lost'] : ['Drew']
          // The higher number goes first, also for the loser: 1–3 from the team's side reads “Lost
          // 3–1”.
          return words.map((one) => `${one} ${Math.max(own, theirs)}–${Math.min(own, theirs)}`)
        })
      expect([content, had.flat()]).toEqual([content, expect.arrayContaining([`${word} ${score}`])])
    }
  },
)
