import { detectLeakage, leakageEscalation } from './leakage'

test.each([
  ['Call me on 0712 345 678', 'high', ['phone_ke', 'call_text_me']],
  ['+254-112.345–678', 'high', ['phone_ke']],
  ['+256 772 345 678 or 255 612 345 678', 'high', ['phone_ug', 'phone_tz']],
  ['250 822 345 678', 'high', ['phone_rw']],
  ['You can pay me directly', 'high', ['pay_direct']],
  ['Let us AVOID the ZUVO fees', 'high', ['bypass']],
  ['Avoidance of the app', 'none', []],
  ['Send it by M-Pesa to me directly', 'high', ['mpesa_direct']],
  ['I am on WhatsApp: wa.me/someone', 'medium', ['whatsapp']],
  ['pay me outside', 'medium', ['pay_outside']],
  ['pay now, I will be waiting for you outside', 'none', []],
  ['Use till number 12345', 'medium', ['till_paybill']],
  ['cash only please', 'medium', ['cash_only']],
  ['My no. is below, ping me', 'low', ['ping_me', 'my_number']],
  ['Booking 2027-0001234 is for 10 people, KES 12,500', 'none', []],
])('"%s" is %s', (text, level, matched) => {
  expect(detectLeakage(text)).toEqual({ level, matched })
})

test('it takes a few times to be stopped', () => {
  expect([2, 3, 4, 5, 9, 10].map(leakageEscalation)).toEqual([
    'none',
    'warn',
    'warn',
    'review',
    'review',
    'suspend',
  ])
})
