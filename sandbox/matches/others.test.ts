import type { Match } from '@/core/api/records/match'
import type { MyTeams, Poll, Team } from '@/core/api/records/team'

import { idOf } from '../ids'
import { teamId } from '../teams/seed'
import { openSandbox } from '../testClient'

test('one person alone plays a match against people who do their part', async () => {
  const { appOf, press, call } = openSandbox()
  const captain = appOf('captain')
  const id = idOf('match:today')
  const see = () => captain<Match>('GET', `/matches/${id}`)
  const part = (handle: string, does: string) =>
    see().then(({ squads }) => {
      const all = [...squads.home, ...squads.away]
      const player = all.find((one) => one.handle === handle)?.memberId
      return call(`/sandbox/matches/${id}/players`, { player, does })
    })

  await press('matches', 'Others check in')
  await part('juma_nine', 'check_in')
  await captain('POST', `/matches/${id}/kick-off`)
  await part('juma_nine', 'goal')
  await part('collins_ke', 'yellow')
  await press('matches', 'Full time')
  const played = await see()
  expect(played).toMatchObject({ status: 'ended', score: { home: 1, away: 0 } })
  expect(played.events.map(({ name, minute }) => [name, minute])).toEqual([
    ['Juma Hamisi', expect.any(Number)],
    ['Collins Kipkemboi', expect.any(Number)],
  ])
  const isHere = played.squads.away.filter(({ checkedIn }) => checkedIn)
  expect(isHere.map(({ handle }) => handle)).not.toContain('collins_ke')
  expect(isHere).toHaveLength(5)

  await captain('POST', `/matches/${id}/result`, { home: 1, away: 0 })
  await press('matches', 'Parklands Eagles say 1 – 1')
  expect((await see()).status).toBe('disputed')
  await press('matches', 'ZUVO settles it')
  await press('matches', 'Others vote')
  expect((await see()).mvp).toMatchObject({ votingOpen: true, winners: [] })
  await press('matches', 'The vote closes')
  expect(await see()).toMatchObject({
    status: 'confirmed',
    result: { final: { home: 1, away: 0 } },
    mvp: { votingOpen: false, winners: [{ name: 'Juma Hamisi' }] },
  })
})

test('silence confirms a score, and a match on a pitch moves with it', async () => {
  const { appOf, press, call, world } = openSandbox()
  const captain = appOf('captain')
  await press('matches', 'Full time')
  await press('matches', 'Mpaka Rovers say 0 – 0')
  await press('matches', '48 hours later')
  expect(await captain('GET', `/matches/${idOf('match:today')}`)).toMatchObject({
    status: 'confirmed',
  })

  const returnLeg = async () => {
    const all = await captain<Match[]>('GET', '/matches/upcoming')
    return all.find(({ away }) => away?.name === 'Eastleigh United')
  }
  const next = await returnLeg()
  expect(next?.matchDayOpen).toBe(false)
  await call(`/sandbox/matches/${next?.id}/jump`, { to: 'match_day' })
  const pitch = world.bookings.get(idOf('booking:return-leg'))
  expect(await returnLeg()).toMatchObject({
    matchDayOpen: true,
    scheduledAt: pitch?.startDatetime,
  })
})

test('others join a team, ask to, and say whether they will play', async () => {
  const { appOf, call, press, personOf } = openSandbox()
  const captain = appOf('captain')
  const rovers = `/teams/${teamId('rovers')}`
  const see = () => captain<Team>('GET', rovers)
  const before = await see()
  await press('teams', 'Salim Bakari accepts')
  await press('teams', 'Daniel Kimani accepts')
  expect((await appOf('newcomer')<MyTeams>('GET', '/teams')).teams).toHaveLength(1)
  const { members } = await see()
  expect(members.filter(({ status }) => status === 'invited')).toEqual([])
  expect(members.find(({ name }) => name === 'Salim Bakari')?.isUser).toBe(true)

  await call(`/sandbox${rovers}/ask`)
  const [request] = (await see()).requests
  await press('teams', `Take ${request?.name} in`)
  expect((await see()).members).toHaveLength(before.members.length + 1)

  const [poll] = await captain<Poll[]>('GET', `${rovers}/polls`)
  const answer = { person: personOf('renter').id, response: 'available' }
  await call(`/sandbox${rovers}/polls/${poll?.id}`, answer)
  const [told] = await captain<Poll[]>('GET', `${rovers}/polls`)
  expect(told?.tally.available).toBe((poll?.tally.available ?? 0) + 1)
})
