/*
 * Puts the sandbox's wall through its own routes: posting, replying, reposting, reporting, paging,
 * tags and editing. Each test opens a fresh sandbox through `open`, acts as seeded people by role,
 * and then reads feeds and threads back as different readers, since most rules here are about who
 * sees what. Follows, blocks and mutes are written straight into `world`, while posts go through
 * requests and so meet the checks on length, content and daily number. Time moves on by `pass`, in
 * milliseconds.
 */
import type { Post, PostPage, PostThread, TagPage, Tags } from '@/core/api/records/post'
import { DAY_MS, POST_DAILY_LIMIT, WALL_PAGE_SIZE } from '@/rules'

import { idOf } from '../ids'
import { listingId } from '../listings/place'
import { setFollow, setRelation } from '../people/relations'
import { personId, type Role } from '../people/seed'
import { teamId } from '../teams/seed'
import { openSandbox } from '../testClient'

function open() {
  const sandbox = openSandbox()
  const { world, appOf } = sandbox
  const post = (as: Role, content: string, more?: object) =>
    appOf(as)<Post>('POST', '/wall/posts', { content, ...more })
  // Gives texts instead of posts, from the first page only. A repost without words of its own
  // appears as the text that it passes on, so a text missing from this list is neither there
  // itself nor through a repost.
  const feed = async (as: Role, tab = 'all') =>
    (await appOf(as)<PostPage>('GET', `/wall/feed?tab=${tab}`)).items.map(
      ({ content, repostOf }) => content || repostOf?.content,
    )
  const thread = (as: Role, id: string) => appOf(as)<PostThread>('GET', `/wall/posts/${id}`)
  // Messages are matched by phone number, and those without a `route` are left out.
  const pushesTo = (role: Role) =>
    world.sent.filter(({ to, route }) => to === sandbox.personOf(role).phone && route)
  return { ...sandbox, post, feed, thread, pushesTo }
}

it('keeps whoever blocked somebody apart from them, on both sides, until that ends', async () => {
  const { world, post, feed, thread, appOf, personOf } = open()
  const [asha, kevin] = [personId('renter'), personId('latecomer')]
  const his = await post('latecomer', 'Court free at six?')
  await post('renter', 'Not today', { reply_to_id: his.id })
  const quote = await post('owner', 'Here at seven', { quote_of_id: his.id })

  // Set in one direction only, from her to him. The checks below look from both sides.
  setRelation(world, asha, kevin, 'block', true)
  expect(await feed('renter')).not.toContain('Court free at six?')
  await expect(thread('renter', his.id)).rejects.toThrow('POST_NOT_FOUND')
  // Replying fails with the same code as reading, so the answer doesn't give the block away.
  await expect(post('renter', 'Hello?', { reply_to_id: his.id })).rejects.toThrow('POST_NOT_FOUND')
  // What others say about it stays, without it.
  const seen = (await thread('renter', quote.id)).post
  expect(seen).toMatchObject({ content: 'Here at seven', repostOf: { unavailable: true } })
  // Searches the whole answer as text, so that his words can't slip through in a nested field.
  expect(JSON.stringify(seen)).not.toContain('Court free')
  // He isn't told, but her answer is gone for him too, and not counted.
  expect(await thread('latecomer', his.id)).toMatchObject({ post: { replyCount: 0 }, replies: [] })
  // Looks people up by the first word of their full name.
  const found = async (as: Role, name: string | null | undefined) =>
    (await appOf(as)<{ users: unknown[] }>('GET', `/wall/suggest?q=${name?.split(' ')[0]}`)).users
  expect(await found('renter', personOf('latecomer').record.full_name)).toEqual([])
  expect(await found('latecomer', personOf('renter').record.full_name)).toEqual([])

  // Ending the block brings his post back, so blocking must hide posts and not delete them.
  setRelation(world, asha, kevin, 'block', false)
  expect(await feed('renter')).toContain('Court free at six?')
})

it('leaves those who are muted out of feeds and news, but not out of threads', async () => {
  const { world, post, feed, thread, appOf, pushesTo } = open()
  // One millisecond back, so that posts made at the present clock reading count as later.
  const since = new Date(world.now() - 1).toISOString()
  const hers = await post('renter', 'Who plays on Sunday?')
  setRelation(world, personId('renter'), personId('latecomer'), 'mute', true)
  // Both a reply to her and a mention, so two reasons for a push that the mute has to hold back.
  await post('latecomer', 'Me! @asha_wanjiru', { reply_to_id: hers.id })
  await post('latecomer', 'Anybody for tennis?')
  expect(await feed('renter')).not.toContain('Anybody for tennis?')
  expect(pushesTo('renter')).toEqual([])
  expect((await thread('renter', hers.id)).replies).toHaveLength(1)
  const news = `/wall/feed/new?tab=all&since=${since}`
  expect(await appOf('renter')('GET', news)).toEqual({ count: 0 })
  // Three posts were made, but the reply isn't news: the owner gets her question and the tennis
  // post. For her it is 0, as one is her own and the other is muted.
  expect(await appOf('owner')('GET', news)).toEqual({ count: 2 })
})

it('leaves out what they wrote and pass on, but not what their team says', async () => {
  const { world, post, feed, appOf } = open()
  const his = await post('captain', 'Boots for sale')
  const hers = await post('renter', 'Match at noon')
  const repost = (as: Role, id: string) => appOf(as)('POST', `/wall/posts/${id}/repost`)
  await post('captain', 'Rovers need a keeper', { team_id: teamId('rovers') })
  // With this follow, the renter's repost is another way for the muted captain's words to reach
  // the owner.
  setFollow(world, personId('owner'), { kind: 'user', id: personId('renter') }, true)
  await repost('renter', his.id)
  // The reverse case: a muted person passes on somebody else's post. The original has to stay in
  // the feed.
  await repost('captain', hers.id)
  setRelation(world, personId('owner'), personId('captain'), 'mute', true)
  const shown = await feed('owner')
  expect(shown).toContain('Rovers need a keeper')
  expect(shown).toContain('Match at noon')
  expect(shown).not.toContain('Boots for sale')
})

it('hides what three people have reported from all but its author, until ZUVO clears it', async () => {
  const { call, post, feed, thread, appOf } = open()
  const { id } = await post('latecomer', 'Cheap phones here')
  // Reports count by person: renter makes one, owner two, owner again still two, captain three.
  // The check at the top of each round shows that the post is still up until the fourth report.
  for (const role of ['renter', 'owner', 'owner', 'captain'] as const) {
    expect(await feed('striker')).toContain('Cheap phones here')
    await appOf(role)('POST', `/wall/posts/${id}/report`, { reason: 'spam' })
  }
  expect(await feed('striker')).not.toContain('Cheap phones here')
  expect((await thread('latecomer', id)).post.hidden).toBe(true)
  const decide = (stays: boolean) => call(`/sandbox/wall/posts/${id}/decide`, { stays })
  await decide(true)
  expect(await feed('striker')).toContain('Cheap phones here')
  // A decision against the post takes it from its author's feed too, which the reports alone
  // didn't do to his thread.
  await decide(false)
  expect(await feed('latecomer')).not.toContain('Cheap phones here')
})

it('likes and reposts count once, and concern what was passed on', async () => {
  const { world, post, feed, thread, appOf } = open()
  const { id } = await post('owner', 'Grass is cut')
  const renter = appOf('renter')
  await renter('POST', `/wall/posts/${id}/repost`)
  expect(await renter('POST', `/wall/posts/${id}/repost`)).toEqual({ repostCount: 1 })
  expect((await feed('renter'))[0]).toBe('Grass is cut')
  const [repost] = (await renter<PostPage>('GET', '/wall/feed?tab=following')).items
  expect(repost).toMatchObject({ kind: 'repost', mine: true, repostOf: { id } })
  // The like is sent to the repost's id but lands on the original, as the next check reads it
  // there.
  expect(await appOf('captain')('POST', `/wall/posts/${repost!.id}/like`)).toEqual({ likeCount: 1 })
  expect((await thread('captain', id)).post).toMatchObject({ likedByMe: true, repostCount: 1 })

  // Nobody whom the newcomer follows has passed it on yet, so what shows up later comes from the
  // follows below.
  expect(await feed('newcomer', 'following')).not.toContain('Grass is cut')
  await appOf('captain')('POST', `/wall/posts/${id}/repost`)
  for (const fan of ['renter', 'captain'] as const) {
    setFollow(world, personId('newcomer'), { kind: 'user', id: personId(fan) }, true)
  }
  // Two followed people reposted the same post. Counting the matches shows that it comes once,
  // which `toContain` alone wouldn't.
  const passedOn = (await feed('newcomer', 'following')).filter((text) => text === 'Grass is cut')
  expect(passedOn).toHaveLength(1)
  // Deleting the original also takes its reposts out of the feeds.
  await appOf('owner')('DELETE', `/wall/posts/${id}`)
  expect(await feed('newcomer', 'following')).not.toContain('Grass is cut')
})

it('pages a feed without missing or repeating anything, also when more is posted', async () => {
  const { post, appOf, pass } = open()
  const roles = ['owner', 'captain', 'renter'] as const
  // Spread over three people, because the daily limit holds for each person. Two full pages are
  // needed to test the seam between them.
  for (let nth = 0; nth < 2 * WALL_PAGE_SIZE; nth++) await post(roles[nth % 3]!, `Post ${nth}`)
  const read = (before = '') => appOf('striker')<PostPage>('GET', `/wall/feed?tab=all${before}`)
  const first = await read()
  pass(1)
  await post('keeper', 'In between')
  // The cursor comes from the first page, read before the new post, so the second page goes on
  // from there and doesn't shift by one.
  const second = await read(`&before=${first.nextBefore}`)
  const ids = [...first.items, ...second.items].map(({ id }) => id)
  // A repeated post or a short page would both make this number smaller.
  expect(new Set(ids).size).toBe(2 * WALL_PAGE_SIZE)
  expect(second.items.map(({ content }) => content)).not.toContain('In between')
})

// Code, role and body. Each body is meant to break one rule, so the code shows which check refused
// it.
it.each<[string, Role, object]>([
  ['POST_BLOCKED', 'renter', { content: 'Call 0712 345 678' }],
  ['POST_TOO_LONG', 'renter', { content: 'a'.repeat(281) }],
  ['VALIDATION_FAILED', 'renter', { content: '  ' }],
  ['NOT_TEAM_MANAGER', 'renter', { content: 'We won', team_id: idOf('team:rovers') }],
  ['LISTING_NOT_FOUND', 'renter', { content: 'Here', listing_id: idOf('nowhere') }],
  [
    'ONE_ATTACHMENT',
    'renter',
    { content: 'Both', listing_id: listingId('mpaka-five'), adventure_id: idOf('a') },
  ],
  ['PHOTO_NOT_UPLOADED', 'renter', { content: 'Look', photo_public_id: 'listings/1/images/2' }],
  ['TEEN_NOT_ALLOWED', 'teen', { content: 'Hi' }],
])('refuses a post: %s', async (code, role, body) => {
  const { appOf } = open()
  await expect(appOf(role)('POST', '/wall/posts', body)).rejects.toThrow(code)
})

it('lets people edit for a day, and post so often', async () => {
  const { post, thread, appOf, pass } = open()
  const { id } = await post('newcomer', 'Nice macth #derby')
  await appOf('newcomer')('PATCH', `/wall/posts/${id}`, { content: 'Nice match #derby' })
  expect((await thread('owner', id)).post).toMatchObject({ content: 'Nice match #derby' })
  expect((await thread('owner', id)).post.editedAt).not.toBeNull()
  // Somebody else's post is answered as not found, not as forbidden.
  await expect(
    appOf('owner')('PATCH', `/wall/posts/${id}`, { content: 'Mine now' }),
  ).rejects.toThrow('POST_NOT_FOUND')
  // Starts at 1 because the first post counts already: with a limit of 10, nine more are made and
  // the next is refused. The edit uses up nothing.
  for (let nth = 1; nth < POST_DAILY_LIMIT; nth++) await post('newcomer', `Again ${nth} #derby`)
  await expect(post('newcomer', 'Once more')).rejects.toThrow('POST_LIMIT')
  // Asked for with a capital, answered in lower case. Each post that was taken carries the tag, so
  // the count equals the limit.
  const derby = await appOf('owner')<TagPage>('GET', '/wall/tags/Derby')
  expect(derby).toMatchObject({ tag: 'derby', postCount: POST_DAILY_LIMIT })
  expect((await appOf('owner')<Tags>('GET', '/wall/tags?q=der')).items).toContainEqual({
    tag: 'derby',
    posts: POST_DAILY_LIMIT,
  })

  // A millisecond past the day does two things: posting is allowed again, and the first post can't
  // be edited any more.
  pass(DAY_MS + 1)
  await post('newcomer', 'A new day')
  const late = appOf('newcomer')('PATCH', `/wall/posts/${id}`, { content: 'Too late' })
  await expect(late).rejects.toThrow('EDIT_WINDOW_PASSED')
})
