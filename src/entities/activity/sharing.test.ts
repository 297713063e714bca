import { Linking, Share } from 'react-native'

import { addToCalendar, shareAdventure } from './sharing'

test('hands a date to the web calendar, whatever its title holds', async () => {
  const open = jest.spyOn(Linking, 'openURL').mockResolvedValue(true)
  await addToCalendar({
    title: 'Run & brunch #3',
    startAt: '2027-03-08T00:05:00+03:00',
    endAt: '2027-03-08T02:00:00+03:00',
    where: '',
  })
  const { pathname, searchParams } = new URL(open.mock.calls[0]![0])
  expect(pathname).toBe('/calendar/render')
  expect(Object.fromEntries(searchParams)).toEqual({
    action: 'TEMPLATE',
    text: 'Run & brunch #3',
    dates: '20270307T210500Z/20270307T230000Z',
    ctz: 'Africa/Nairobi',
  })

  open.mockRejectedValue(new Error())
  await addToCalendar({ title: 'Run', startAt: '2027-03-08', endAt: '2027-03-08' })
})

test('shares an activity with its link, and its date when there is one', async () => {
  const share = jest.spyOn(Share, 'share').mockResolvedValue({ action: 'sharedAction' })
  const yoga = { id: 'a1', title: 'Sunrise yoga', kind: 'class' } as const
  await shareAdventure(yoga, 'Sat, 6 Mar · 06:30')
  await shareAdventure({ ...yoga, kind: 'event' })
  expect(share.mock.calls.map(([content]) => content)).toMatchObject([
    {
      message:
        'Sunrise yoga · Sat, 6 Mar · 06:30 — book a spot on ZUVO: https://zuvo.example/adventure/a1',
    },
    { message: 'Sunrise yoga — tickets on ZUVO: https://zuvo.example/adventure/a1' },
  ])
})
