import {
  ADVENTURE_HOST_FEE_BPS,
  COMPANY_INVITE_TTL_DAYS,
  COMPANY_TOPUP_MAX_CENTS,
  COMPANY_TOPUP_MIN_CENTS,
  EVENT_ORGANISER_FEE_BPS,
  formatKes,
  GROUP_RULES,
  HANDLE_CHANGE_COOLDOWN_DAYS,
  HOUR_MS,
  MAX_SCORE,
  NEW_RENTER_START_SCORE,
  OWNER_CANCELLATION_REVIEW_COUNT,
  OWNER_CANCELLATION_REVIEW_WINDOW_DAYS,
  OWNER_PLATFORM_FEE_BPS,
  REFERRAL_CLAIM_DAYS,
  SERVICE_PROVIDER_FEE_BPS,
  TEEN_MIN_AGE,
  WAITLIST_OFFER_MS,
} from '@/rules'

/* Everything but renting. How it is written down stands in `articles.ts`. */

const percent = (bps: number) => `${bps / 100} %`
const { sports, venue, stays } = GROUP_RULES

export const events = `
Where is my ticket?
Under Bookings. Open it at the entrance and show its code to the host. A ticket that you have opened
before also opens without a connection.

Can I cancel a ticket?
Open it and press “Cancel ticket”. How much comes back is up to the host’s policy, and shown before you
confirm.

The event or hike was called off
Then everything you paid comes back, fees too.

How does the waitlist work?
You pay nothing to be on it. When a place comes free, whoever is next is told, and has
${WAITLIST_OFFER_MS / HOUR_MS} hours to take it.
`

export const business = `
How do I open a company account?
Press “ZUVO for Business” in your profile, then “Open company account”. ZUVO checks the company before
it can pay for bookings.

How do I pay with my company?
Choose the company when you pay. If a booking is over your limit, it goes to the company for approval,
and the time is held for you meanwhile.

How do I invite colleagues?
Open your company and its people, and invite them by e-mail, one or many. Each link works once, for
${COMPANY_INVITE_TTL_DAYS} days.

How do I top up the company wallet?
Whoever has the role Admin or Finance can add ${formatKes(COMPANY_TOPUP_MIN_CENTS)} to
${formatKes(COMPANY_TOPUP_MAX_CENTS)} at a time in the company’s account.
`

export const account = `
How do I verify my ID?
Press “Verify your ID” in your profile and take three photos: both sides of your ID, and your face. It is
needed for cars, stays, home visits and paid hosting.

I forgot my password
Press “Forgot password?” where you sign in. If you are signed in, use “Your devices” under “Privacy &
data”.

How do I change my name or @handle?
Press “Edit profile”. A handle can be changed once in ${HANDLE_CHANGE_COOLDOWN_DAYS} days. The old one still
leads to you.

What is my ZUVO Score?
It tells owners how reliable you are, from 0 to ${MAX_SCORE}. You begin with ${NEW_RENTER_START_SCORE}.
Bookings that go well raise it; cancelling late and not coming lower it. With a high one, deposits for cars
and stays are smaller.

I lost my phone. Is my account safe?
Sign in on another phone and open “Your devices” under “Privacy & data”. A new password signs out all
phones, the one in your hand too.

How do I delete my account?
Open “Privacy & data” and press “Delete my account”. Bookings have to be over first, and the wallet
empty. The page says what is still in the way.
`

export const safety = `
I don’t feel safe. What should I do?
In danger, call 999 or 112 first. While a booking is on, “Safety help” on it alerts ZUVO’s team, who call
you.

Somebody wants me to pay outside ZUVO. Is it a scam?
Don’t pay. Outside ZUVO nobody holds the money for you, and we can’t bring it back. Keep the
conversation here and tell us who it was.

How do I block somebody?
Open their profile and choose “Block”. They can’t write to you any more. “Privacy & data” lists whom you
have blocked.

Why do I take photos of a car or venue?
They show how it was handed over, and how it came back. If somebody claims for damage later, the photos
decide.
`

export const owners = `
How do I list my place, car or service?
Press “List a space, vehicle or service” in your profile, fill in the form and add photos. ZUVO looks at it
before people can book.

When am I paid for a booking?
When the time to report an issue is over: ${sports.disputeWindowHours} hours after most bookings,
${venue.disputeWindowHours} hours after an event at a venue or an appointment, and ${stays.disputeWindowHours} hours
after a stay. It comes to your ZUVO wallet, and from there to M-Pesa.

What does ZUVO take from my earnings?
${percent(OWNER_PLATFORM_FEE_BPS)} of what places and cars earn, ${percent(SERVICE_PROVIDER_FEE_BPS)} for services,
${percent(ADVENTURE_HOST_FEE_BPS)} for hikes and classes and ${percent(EVENT_ORGANISER_FEE_BPS)} for events.

How do I keep a time for myself?
Open the place under “My listings” and block the time in its calendar. Nobody can book it then.

Can somebody help me run my place?
Yes. Add managers under “My team”, and gate attendants on the place itself. They use their own ZUVO
accounts.

What if I have to cancel a guest’s booking?
Open it and press “Cancel booking”. Whoever paid gets everything back, and your owner score goes down.
After ${OWNER_CANCELLATION_REVIEW_COUNT} in ${OWNER_CANCELLATION_REVIEW_WINDOW_DAYS} days we look at your account.
`

export const other = `
Where do I enter a promo code?
Press “Invite friends” in your profile. A friend’s code goes there, too, within ${REFERRAL_CLAIM_DAYS} days
after you sign up and before you have paid for a booking.

How does my team split the price of a pitch?
Book it for the team. Then press “Split the cost” on the booking, and pick who pays a share by M-Pesa.

Can I pay for my children or my partner?
Yes, with “Family” in your profile. You set what they may book and for how much. Children from
${TEEN_MIN_AGE} get an account that you open.

Je, naweza kutumia ZUVO kwa Kiswahili?
Ndiyo. Fungua “Language · Lugha” kwenye wasifu wako. (Yes: choose it in your profile. Booking, payment and
sign-in are in Kiswahili.)
`
