import {
  BOOKING_QR_GRACE_MS,
  DISPUTE_SLA_HOURS,
  EXTEND_GRACE_MS,
  formatKes,
  GPS_CHECKIN_RADIUS_M,
  GROUP_RULES,
  HOUR_MS,
  MIN_RENTER_WITHDRAWAL,
  MINUTE_MS,
  OVERTIME_AUTO_END_MS,
  POLICY_SUMMARY,
  SERVICE_BALANCE_DUE_BEFORE_MS,
  SERVICE_DELIVERY_CONFIRM_MS,
  SERVICE_DEPOSIT_MIN_PRICE_KES,
  SERVICE_DEPOSIT_PERCENT_RANGE,
  SERVICE_PROVIDER_NO_SHOW_MS,
  SLOT_HOLD_MS,
  STAY_ACCESS_REVEAL_MS,
  STAY_GPS_CHECKIN_RADIUS_M,
  STAY_NEW_GUEST_MAX_GUESTS,
  STAY_NEW_GUEST_MAX_NIGHTS,
  STAY_NO_SHOW_HOUR,
} from '@/rules'

import { OPENS_BEFORE_START_MS } from '../../bookings/kinds/kind'

/* What people who book ask. How it is written down stands in `articles.ts`. */

const hours = (ms: number) => ms / HOUR_MS
const minutes = (ms: number) => ms / MINUTE_MS
const { car, venue, stays: homes } = GROUP_RULES
const [leastPercent, mostPercent] = SERVICE_DEPOSIT_PERCENT_RANGE

export const payments = `
I paid, but there was no M-Pesa prompt on my phone. What now?
Keep the phone switched on and unlocked: the prompt can take a minute. After that you can have it
sent again, or to another number. If you pay twice by mistake, the second payment goes to your ZUVO
wallet.

M-Pesa took my money, but my booking isn’t confirmed
Leave the booking open for a moment: it asks M-Pesa by itself. If the time was gone by then, the money
is in your ZUVO wallet. If you find it in neither place, send us the M-Pesa code.

Can I pay by card?
Yes, with Visa or Mastercard, on a secure page of the card company’s. Its fee is shown before you pay.

How do I pay from my wallet?
Switch on “Use my ZUVO wallet” when you pay. M-Pesa or your card covers what is missing.

How do I withdraw money from my wallet?
Open your wallet and press “Withdraw to M-Pesa”. You can send ${formatKes(MIN_RENTER_WITHDRAWAL)} or
more to your own number. The fee, if there is one, is shown before you confirm.

Where do I get a receipt for my company?
Open the booking once it is paid and press “View / print receipt”. There you can also add the
company’s name and KRA PIN.

What are the platform and protection fees?
The platform fee keeps ZUVO running, and gets smaller the more you book. The protection fee pays for
cover while you use the place. Both are in the price that you see before you pay.
`

export const bookings = `
How do I check in at the gate?
Open your booking from ${minutes(OPENS_BEFORE_START_MS)} minutes before it starts. Show the moving QR code
to whoever is at the gate, scan the QR at the entrance, or press “I’m here” within
${GPS_CHECKIN_RADIUS_M} metres of it. If nobody opens, press “Message the owner” there. Whoever signs the
photos of a car or venue that is handed over, or kicks off a match on the pitch, needn’t do more.

I’m running late. Is my booking lost?
The time stays yours until its end. You can check in until ${minutes(BOOKING_QR_GRACE_MS)} minutes after the
start. After that it counts as a no-show: the owner is paid, only a deposit comes back, and a car or venue isn’t
handed over any more. With a day pass, or for an event or a flight at a price that was quoted to you, you can
check in until its end.

How do I cancel a booking?
Open it and press “Cancel booking” before it starts. You see how much comes back, and to whom, before
you confirm. Once you have signed for a car or venue that was handed over, only the owner can cancel.

Can I stay longer?
Yes, if nobody has booked the time after yours. Open the running booking and add time there, until
${minutes(EXTEND_GRACE_MS)} minutes after its end.

What happens if I don’t leave on time?
A pitch, a desk or another place closes ${minutes(EXTEND_GRACE_MS)} minutes after the end, or when the next ones
come, with nothing extra to pay. For a car or a stay each minute costs overtime, which your deposit pays first;
after ${hours(OVERTIME_AUTO_END_MS)} hours it ends by itself. You can add time instead.

Why was my time given to somebody else?
An unpaid time is held for ${minutes(SLOT_HOLD_MS)} minutes. Then others can book it again. What you had
paid by then comes back to your wallet.

The place is locked, or nobody is there
Press “Message the owner” on your booking. If nobody comes, ask us about the booking here. Once its time is
over you can also report an issue on it, and the owner isn’t paid until that is decided.
`

export const refunds = `
Where does my refund go?
To your ZUVO wallet, at once. Book with it, or send it to M-Pesa. What a company, a family or teammates
have paid goes back to them.

When do I get my deposit back?
When the time to report an issue is over: ${car.disputeWindowHours} hours after the end of a car’s rental,
${venue.disputeWindowHours} hours after an event at a venue, and ${homes.disputeWindowHours} hours after a stay. If you
bring a car back early, it counts from the owner’s photos of it. It comes to whoever paid it.

How much comes back when I cancel?
That is up to the place’s policy, which stands on your booking with its dates. The usual one:
${POLICY_SUMMARY.standard} A deposit always comes back.

The owner cancelled. Do I get everything back?
Yes: the price, all fees and the deposit.

It wasn’t as described, or something was broken
Take photos and add them to the booking. When its time is over, press “Report an issue” there: the money stays
where it is until ZUVO has decided, within ${DISPUTE_SLA_HOURS} hours.

Why is my deposit smaller than before?
Overtime is taken from it first, and whatever ZUVO has decided after an issue was reported. Your
booking says which, and how much.
`

export const stays = `
When do I get the address and the way in?
${hours(STAY_ACCESS_REVEAL_MS)} hours before check-in, on your booking. Until then the map shows about where
it is.

How do I check in to a stay?
Open your booking at the door and press “I’m here”, within ${STAY_GPS_CHECKIN_RADIUS_M} metres of it, or
scan the QR if there is one.

Why can’t I book more nights?
A first stay can have up to ${STAY_NEW_GUEST_MAX_NIGHTS} nights, for up to ${STAY_NEW_GUEST_MAX_GUESTS} guests.
Complete one booking, and longer ones open. Besides, hosts set how many nights they offer.

I arrive late at night. Will my stay be cancelled?
No. It counts as a no-show only at ${STAY_NO_SHOW_HOUR} am on the next day, and even then nobody else gets your
nights. Tell your host on the booking when you will be there.

The flat isn’t clean, or not as shown
Message your host first, and add photos to the booking. You can report an issue there until
${homes.disputeWindowHours} hours after the stay. If you don’t feel safe, press “Safety help”.
`

export const services = `
My barber, chef or photographer didn’t come
If a provider hasn’t reached your home ${minutes(SERVICE_PROVIDER_NO_SHOW_MS)} minutes after the start,
everything you paid comes back by itself. Until then, message them on the booking.

Can somebody come to my home?
Yes, where the provider offers it: choose your place when you book. What they take for the way is shown
before you pay.

Why do I pay only a part now?
From ${formatKes(SERVICE_DEPOSIT_MIN_PRICE_KES * 100)}, a provider may ask for ${leastPercent} to ${mostPercent} %
first. The rest is due ${hours(SERVICE_BALANCE_DUE_BEFORE_MS)} hours before the appointment.

When do I get my photos?
Your booking says by which day. Once they are there, look at them and confirm. Without a word from
you, the photographer is paid after ${hours(SERVICE_DELIVERY_CONFIRM_MS)} hours.
`
