import { ANGLE_LABEL, CAR_ANGLES, CONDITION_OTP_TTL_MS } from '@/rules'
import { seededBookingId } from '@sandbox/bookings/seed'
import { recordsOf } from '@sandbox/condition/records'
import { createSandbox, fireEvent, loseAnswers, openApp, screen, useSandbox } from '@test/openApp'
import { pass, press, see } from '@test/person'
import { slowDown } from '@test/sandboxConnection'

import { ConditionScreen } from './ConditionScreen'

const ID = seededBookingId('car')
const SUBMIT = 'Submit & get renter’s signature'

const open = (as: 'carHost' | 'parent', sandbox = createSandbox()) =>
  openApp(`/condition/${ID}?type=checkout`, {
    routes: { 'condition/[id]': ConditionScreen },
    sandbox,
    as,
  })

const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text)
const canSubmit = () => screen.getByRole('button', { name: SUBMIT }).props.accessibilityState

async function takeAll() {
  for (const angle of CAR_ANGLES) {
    await press(`Take ${ANGLE_LABEL[angle]}`)
    await pass(100)
  }
}

test('the owner photographs a car, and its renter signs with a remark', async () => {
  const sandbox = createSandbox()
  sandbox.world.bookings.get(ID)!.startDatetime = new Date().toISOString()
  const checkout = () => recordsOf(sandbox.world).get(ID)?.checkout
  await open('carHost', sandbox)
  await takeAll()
  await press('3/4')
  type('Odometer (km)', '-')
  expect(canSubmit()).toMatchObject({ disabled: true })
  type('Odometer (km)', '47,243')
  type('Notes (optional)', '   ')

  // The record is there, though the phone never hears of it, and sends it once more.
  loseAnswers(/\/condition$/)
  slowDown(/\/condition$/, 500)
  await press(SUBMIT)
  expect(screen.getByLabelText('Odometer (km)')).toBeDisabled()
  await see(/No connection/)
  useSandbox(sandbox)
  await press(SUBMIT)
  await see('WAITING FOR RENTER’S SIGNATURE')
  expect(checkout()).toMatchObject({ odometerReading: 47_243, fuelLevel: '3/4', notes: null })

  await press('Send code to renter')
  await see('Code from the renter')
  checkout()!.inside.code!.sentAt -= CONDITION_OTP_TTL_MS
  type('Code from the renter', checkout()!.inside.code!.text)
  await press('Confirm signature')
  await see(/That code has expired/)
  await press('Send a new code')
  await see('New code sent to the renter')
  screen.unmount()

  await open('parent', sandbox)
  await see('Odometer 47,243 km · fuel 3/4')
  type('Your remark (optional)', ' Scuffed bumper ')
  await pass(0)
  // To the booking and back, for photos of it.
  screen.unmount()
  await open('parent', sandbox)
  await press('✍️ Sign with my remark')
  await see(/^SIGNED BY RENTER · /)
  await see('Renter’s remark: “Scuffed bumper”')
})

test('before that, the renter has nothing to sign', async () => {
  await open('parent')
  await see('The owner hasn’t taken the checkout photos yet.')
})
