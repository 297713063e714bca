import type { Inbox } from '@/core/api/records/notice'

import { pairOf, threadId } from '../chat/records'
import { personId } from '../people/seed'
import { openSandbox } from '../testClient'
import { sendNotice } from './push'

test('a conversation has one line with what was said last, which is read where it is', async () => {
  const sandbox = openSandbox()
  const [asha, victor] = [sandbox.appOf('renter'), sandbox.appOf('captain')]
  const inbox = () => asha<Inbox>('GET', '/notifications')
  const thread = threadId('direct', pairOf(personId('renter'), personId('captain')))
  await victor('POST', '/chat/threads', { kind: 'direct', id: personId('renter') })
  const say = (content: string) => victor('POST', `/chat/threads/${thread}/messages`, { content })

  await say('Are you in tonight?')
  sendNotice(sandbox, personId('renter'), { title: 'Paid', route: '/wallet' })
  await say('We are nine.')
  expect(await inbox()).toMatchObject({
    unread: 2,
    items: [{ body: 'We are nine.', data: { route: `/chat/${thread}` } }, { title: 'Paid' }],
  })
  await asha('POST', `/chat/threads/${thread}/read`)
  expect(await inbox()).toMatchObject({ unread: 1, items: [{ read: true }, { read: false }] })
  await asha('POST', '/notifications/read-all')
  expect(await inbox()).toMatchObject({ unread: 0 })
})
