import type { Journey } from '../journey'
import { journey as cancelAndRefund } from './cancel-and-refund'

export const journey: Journey = {
  title: 'Bookings are cancelled for what was promised on an older server, too',
  async run(tools) {
    await tools.sandbox.control('controls', { olderServer: true })
    await cancelAndRefund.run(tools)
  },
}
