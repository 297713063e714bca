import type { TagPage } from '@/core/api/records/post'
import type { MyTeams, Team } from '@/core/api/records/team'
import { DAY_MS, HOUR_MS } from '@/rules'

import { openSandbox, time } from '../testClient'
import { teamId } from './seed'
import { newMember, teamWith } from './teams'

const ROVERS = `/teams/${teamId('rovers')}`
const ASK = `${ROVERS}/join-requests`

/** Joseph would like to play for Mpaka Rovers, whose captain is Victor. */
function open() {
  const sandbox = openSandbox()
  const [captain, joseph] = [sandbox.appOf('captain'), sandbox.appOf('manager')]
  const teamFor = (app: typeof captain) => app<Team>('GET', ROVERS)
  const answer = async (word: 'approve' | 'decline') => {
    const [request] = (await teamFor(captain)).requests
    await captain('POST', `${ASK}/${request?.id}/${word}`)
    return request
  }
  return { ...sandbox, captain, joseph, teamFor, answer }
}

test('who asks is taken in by the captain, and both hear of it', async () => {
  const { joseph, teamFor, answer, toldTo } = open()
  await joseph('POST', ASK, { note: 'Left back' })
  // Asked again after a lost answer, it is still one request.
  await joseph('POST', ASK, { note: 'Left back, free on Wednesdays' })
  expect((await teamFor(joseph)).myRequest?.status).toBe('requested')
  expect(toldTo('captain')).toMatchObject({ route: `/team/${teamId('rovers')}` })

  expect(await answer('approve')).toMatchObject({ note: 'Left back, free on Wednesdays' })
  expect(await teamFor(joseph)).toMatchObject({ myRole: 'player', myRequest: null })
  expect(toldTo('manager')?.text).toMatch(/You’re in/)
  await expect(answer('approve')).rejects.toThrow('REQUEST_NOT_FOUND')
})

test('who is turned down can ask again after a week, and a request lapses after two', async () => {
  const { joseph, teamFor, answer, pass, captain } = open()
  await joseph('POST', ASK)
  await answer('decline')
  pass(7 * DAY_MS - 1)
  await expect(joseph('POST', ASK)).rejects.toThrow('JOIN_REQUEST_COOLDOWN')
  pass(1)
  await joseph('POST', ASK)
  pass(14 * DAY_MS)
  expect((await teamFor(captain)).requests).toEqual([])
  expect((await teamFor(joseph)).myRequest).toBeNull()
})

test('who was taken out comes back only by invitation; who left may ask', async () => {
  const { appOf, joseph, captain, teamFor } = open()
  const leave = async (app: typeof joseph, memberId?: string | null) =>
    app('DELETE', `${ROVERS}/members/${memberId ?? (await teamFor(app)).myMemberId}`)
  const juma = appOf('striker')
  const { myMemberId } = await teamFor(juma)
  await expect(leave(appOf('keeper'), myMemberId)).rejects.toThrow('NOT_TEAM_MANAGER')
  await leave(captain, myMemberId)
  await expect(juma('POST', ASK)).rejects.toThrow('REMOVED_FROM_TEAM')

  const linet = appOf('keeper')
  await leave(linet)
  await linet('POST', ASK)
  await expect(leave(captain)).rejects.toThrow('CAPTAIN_MUST_TRANSFER')
})

test('an invitation is good for a week, and used once', async () => {
  const { appOf, pass, teamFor, toldTo } = open()
  const daniel = appOf('newcomer')
  const inviteOf = async () => (await daniel<MyTeams>('GET', '/teams')).invites[0]?.memberId
  const accept = (id?: string) => daniel('POST', `/teams/invites/${id}/accept`)
  const id = await inviteOf()
  pass(6 * DAY_MS)
  expect(await inviteOf()).toBeUndefined()
  await expect(accept(id)).rejects.toThrow('INVITE_EXPIRED')

  pass(-5 * DAY_MS)
  await accept(id)
  expect((await teamFor(daniel)).myRole).toBe('player')
  await expect(accept(id)).rejects.toThrow('INVITE_NOT_FOUND')
  expect(toldTo('captain')?.text).toBe('Daniel Kimani has joined Mpaka Rovers')
})

test('nobody is taken into a full squad', async () => {
  const { joseph, answer, world, teamFor, captain } = open()
  const { members, maxMembers } = await teamFor(captain)
  await joseph('POST', ASK)
  const team = teamWith(world, teamId('rovers'))
  for (let left = maxMembers - members.length; left > 0; left--) team?.members.push(newMember({}))
  await expect(answer('approve')).rejects.toThrow('TEAM_FULL')
  await answer('decline')
})

test('only its captain ends a team, and not while others count on it', async () => {
  const { appOf, captain, joseph, book, pass, teamFor } = open()
  await expect(appOf('striker')('DELETE', ROVERS)).rejects.toThrow('NOT_TEAM_CAPTAIN')
  await book('captain', { ...time('18:00', '19:00'), team_id: teamId('rovers') })
  await expect(captain('DELETE', ROVERS)).rejects.toThrow('TEAM_HAS_BOOKING')
  pass(12 * HOUR_MS)
  await expect(captain('DELETE', ROVERS)).rejects.toThrow('TEAM_HAS_OPEN_MATCH')
  // Nobody has played what was ahead.
  pass(20 * DAY_MS)
  const saidByThem = async () => {
    const { posts } = await joseph<TagPage>('GET', '/wall/tags/mpakarovers')
    return posts.items.filter(({ content }) => content.includes('thank the crossbar'))
  }
  expect(await saidByThem()).toHaveLength(1)
  await captain('DELETE', ROVERS)
  await expect(teamFor(captain)).rejects.toThrow('TEAM_NOT_FOUND')
  expect(await saidByThem()).toEqual([])
})
