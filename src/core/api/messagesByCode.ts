import type { ApiError } from './client'

/** Words for a code, or a way to word it from the failure itself. */
type Message = string | ((failure: ApiError) => string)

/**
 * What people read when the server, or a rule that it shares with the app, refuses something:
 * what went wrong, then what to do next.
 */
export const MESSAGES: Readonly<Record<string, Message>> = {
  // Anywhere
  NETWORK: 'No connection. Check your internet and try again.',
  BUSY_TRY_AGAIN: 'ZUVO is very busy right now — try again in a moment.',
  RATE_LIMITED: 'Too many requests — wait a minute and try again.',
  REASON_REQUIRED: 'Write a short reason first.',

  // Signing in and up
  PHONE_INVALID: 'Enter a valid Kenyan mobile number, e.g. 0712 345 678.',
  OTP_INCORRECT: 'That code isn’t right. Check it and try again.',
  OTP_EXPIRED: 'That code has expired. Ask for a new one.',
  OTP_INVALIDATED: 'That code no longer works. Ask for a new one.',
  OTP_LOCKED: 'Too many wrong codes. Codes to this number are paused — try again tomorrow.',
  OTP_RESEND_TOO_SOON: ({ retryAfterSeconds = 60 }) =>
    `Wait ${retryAfterSeconds}s before requesting another code.`,
  OTP_PHONE_LIMIT: 'Too many codes requested. Try again in an hour.',
  SIGN_IN_PAUSED: 'Signing in is paused for a short while. Please try again soon.',
  SMS_UNAVAILABLE: 'We can’t send text messages right now — try again in a few minutes.',
  PHONE_UNREACHABLE:
    'We couldn’t reach that phone. Make sure it’s on with network, then try again.',
  EMAIL_INVALID: 'Enter a valid email address.',
  LOGIN_INVALID: 'That email/phone and password don’t match.',
  LOGIN_LOCKED: 'Too many wrong tries — wait 15 minutes, or reset your password.',
  IDENTIFIER_INVALID: 'Enter your email, or a Kenyan mobile number.',
  PHONE_TAKEN: 'That number already has a ZUVO account. Sign in, or use “Forgot password”.',
  PHONE_HAS_ACCOUNT:
    'That number already has a ZUVO account. Sign in with it and your password instead.',
  PHONE_NOT_CONFIRMED: 'Confirm your phone number first — we’ll text you a code once.',
  EMAIL_TAKEN: 'That email already has a ZUVO account. Sign in, or use “Forgot password”.',
  GOOGLE_NOT_CONFIGURED:
    'Google sign-in isn’t available right now. Use your email or phone instead.',
  GOOGLE_TOKEN_INVALID:
    'Google couldn’t confirm it’s you. Try again, or sign in with your password.',
  GOOGLE_EMAIL_UNVERIFIED:
    'Google hasn’t confirmed that email yet. Confirm it with Google, or sign up with a password.',
  GOOGLE_SIGNUP_EXPIRED: 'That took a little too long. Start again with Google.',
  GOOGLE_ALREADY_LINKED:
    'Another Google account is already linked here. Sign in with that one, or with your password.',
  GOOGLE_ACCOUNT_MISMATCH:
    'That isn’t the Google account you signed up with. Pick the right one, or use your password.',
  EMAIL_CODE_REQUIRED: 'Enter the code we sent to your email.',
  EMAIL_RESEND_LIMIT: 'You’ve asked for 3 emails this hour — try again later.',
  EMAIL_UNAVAILABLE: 'Email isn’t working right now — try again in a minute.',
  EMAIL_REQUIRED: 'Add your email to finish.',
  PASSWORD_TOO_SHORT: 'Passwords need at least 8 characters.',
  PASSWORD_TOO_WEAK: 'Use letters and at least one number.',
  PASSWORD_TOO_LONG: 'That password is too long.',
  PASSWORD_IS_PHONE: 'Don’t use your phone number as your password.',
  PASSWORD_IS_EMAIL: 'Don’t use your email name as your password.',

  // The account
  INVALID_HANDLE: 'Handles are 3–30 letters, numbers or _ and start with a letter.',
  HANDLE_TAKEN: 'That handle is taken. Try another.',
  HANDLE_CHANGED_RECENTLY: 'Handles can be changed once every 14 days — try again later.',
  PASSWORD_REQUIRED: 'Enter your password to change your email.',
  PASSWORD_INCORRECT: 'That password isn’t right.',
  CONFIRM_WORD_REQUIRED: 'Type DELETE to confirm.',
  ACCOUNT_HAS_OPEN_ITEMS: 'Something is still open on your account — see the list above.',
  CLOSING_WITHDRAWS_EVERYTHING: 'Your balance changed — pull down to refresh and try again.',
  INVALID_TOPIC: 'Pick what it’s about.',
  MESSAGE_REQUIRED: 'Write a message first.',
  INVALID_PUSH_TOKEN:
    'We couldn’t turn on notifications for this phone. Close the app, open it and try again.',

  // ID and driving licence
  KYC_REQUIRED: 'Verify your ID first — it takes about 2 minutes.',
  LICENCE_REQUIRED: 'Add your driving licence first — one photo of it is enough.',
  LICENCE_IN_REVIEW: 'Your driving licence is being checked — we’ll notify you shortly.',
  LICENCE_ALREADY_SUBMITTED: 'Your driving licence is already with us.',
  KYC_ALREADY_SUBMITTED: 'Your photos are already with our team.',
  KYC_NOT_OPEN: 'This ID check is closed — start a new one.',
  PHOTO_NOT_FOR_KYC: 'Retake the photos and try again.',
  TOO_MANY_PHOTOS: 'Too many retakes — start a new ID check.',
  ALREADY_VERIFIED: 'Your ID is already verified.',
  KYC_ATTEMPTS: 'You have used all 3 verification attempts for today. Try again tomorrow.',
  KYC_PROVIDER_UNAVAILABLE: 'Verification is temporarily unavailable. Please try again shortly.',
  REDIRECT_NOT_ALLOWED: 'Could not start verification from this app build.',
  KYC_CONSENT_REQUIRED: 'Tick the box to agree to the ID check first.',

  // Booking and cancelling
  SLOT_TAKEN: 'Someone has just booked that time. Pick another one.',
  TOO_SOON: 'Too soon for this place — the owner needs more notice. Pick a later time.',
  SCORE_RESTRICTED: 'Your ZUVO Score is too low for this category.',
  CANNOT_BOOK_OWN_LISTING:
    'This is your own listing. To keep a time for yourself, block it instead.',
  HOLD_EXPIRED: 'Your slot was held for a while, but the time ran out. Book it again.',
  SLOT_BLOCKED: 'The owner isn’t taking bookings at that time. Pick another one.',
  LISTING_NOT_FOUND: 'That place isn’t available any more.',
  BOOKING_NOT_FOUND: 'We couldn’t find that booking.',
  NOT_CANCELLABLE: 'This booking can no longer be cancelled.',
  ALREADY_STARTED: 'This booking has already started.',

  // Day passes, memberships and packs
  NO_DAY_PASS: 'This place isn’t selling day passes right now.',
  DAY_PASSES_SOLD_OUT: 'Day passes for that day are sold out. Pick another day.',
  NOT_ENOUGH_DAY_PASSES: 'Not enough day passes left that day — pick fewer people or another day.',
  CLOSED_THAT_DAY: 'Closed that day. Pick another day.',
  TOO_LATE_TODAY: 'Too late for a pass today — it closes within the hour. Pick another day.',
  VENUE_DAY_STARTED:
    'A venue’s day pass is the whole day from opening, and today’s has already started. Pick another day, or send an enquiry.',
  NO_DAY_PASS_FOR_CATEGORY: 'Day passes are only for gyms and pools.',
  DAY_PASS_PRICE_REQUIRED:
    'Gyms and pools need a day pass price — what one person pays to come any time that day.',
  HOURLY_NOT_OFFERED: 'This place sells day passes and memberships, not hours.',
  NO_MEMBERSHIP: 'This place isn’t selling memberships right now.',
  MEMBERSHIPS_FULL: 'That day is full — pick another start date.',
  MEMBERSHIP_DATES_TAKEN: 'It’s already booked during those 30 days — try another start day.',
  NO_PACK: 'There’s no pack for sale here right now.',
  MEMBERSHIP_NO_END: 'Memberships end by themselves after 30 days — there’s nothing to end here.',
  NO_PACK_FOR_CATEGORY: 'Visit packs are for gyms and pools.',
  PACK_ONE_PERSON: 'A pack is for one person — buy one each.',
  PACK_USED_UP: 'Every visit on this pack is used — buy another to keep going.',
  PACK_ALREADY_ACTIVE: 'You already have a pack with classes left. Use it first.',
  PACK_INCOMPLETE:
    'Fill in all three for a pack (how many, price and days), or leave all three empty.',
  PACK_COUNT_INVALID: 'A pack has between 2 and 50 visits or classes.',
  PACK_DAYS_INVALID: 'A pack lasts between 7 and 365 days.',
  PACK_PRICE_INVALID: 'Set a price for the pack.',
  PACK_WEEKLY_ONLY: 'Class packs are for weekly classes and clubs.',
  ALREADY_CHECKED_IN_TODAY: 'You’ve already checked in today. See you tomorrow!',
  DATE_IN_PAST: 'Pick today or a later date.',
  TOO_FAR_AHEAD: 'That’s too far ahead to book yet.',

  // Stays
  NEW_GUEST_LIMIT:
    'Your first stay on ZUVO can be up to 3 nights for up to 4 guests. Complete one booking to book longer stays.',
  TOO_MANY_GUESTS: 'That’s more guests than this place sleeps.',
  BELOW_MINIMUM_NIGHTS: 'This place has a minimum stay — add more nights.',
  HOST_REQUIRES_HIGHER_SCORE:
    'This host accepts guests with a higher ZUVO Score. Complete a few bookings and try again.',
  STAY_NOT_SET_UP:
    'The host is still setting up this stay. Try again later, or pick another place.',
  NOT_A_STAY: 'This place isn’t booked by the night. Pick a time instead.',
  NIGHTLY_PRICE_REQUIRED: 'Stays are priced per night — set a nightly price (no hourly price).',
  RIGHT_TO_LET_NOT_VERIFIED:
    'Upload proof you’re allowed to let this place (title, lease, management agreement or owner’s letter) — ZUVO checks it before the stay goes live.',
  INVALID_FEES: 'Check the fees: the cleaning fee can be at most one night’s price.',
  INVALID_NIGHTS: 'Minimum nights must be between 1 and the maximum (up to 28).',
  INVALID_GUESTS: 'Guests included must be between 1 and the maximum (up to 16).',
  INVALID_DISCOUNT: 'Discounts can be up to 40%.',
  INVALID_CHECK_IN_TIME: 'Check-in can be from 12:00 to 18:00.',
  INVALID_CHECK_OUT_TIME: 'Check-out can be from 9:00 to 12:00.',

  // Services
  SERVICES_PRICED_BY_MENU:
    'Services are priced on your menu — add your services after creating the listing.',
  SERVICES_NOT_SET_UP:
    'This provider is still setting up their services. Try again later, or pick another one.',
  NO_SERVICES_ON_MENU: 'Add at least one service to your menu.',
  SERVICE_NOT_FOUND: 'That service isn’t on the menu any more. Pick another one.',
  HOME_VISITS_NOT_ALLOWED: 'That service isn’t offered at your place.',
  SHOP_VISITS_NOT_OFFERED: 'For that service the provider comes to you. Choose a home visit.',
  OUTSIDE_TRAVEL_AREA:
    'That’s further than this provider travels. Try another address, or book at their place.',
  ADDRESS_REQUIRED: 'Add the address the provider should come to.',
  INVALID_START: 'Pick one of the start times shown.',
  PROVIDER_CHECKS_IN: 'The provider checks in when they reach you — there’s nothing for you to do.',
  NOT_A_HOME_VISIT: 'This booking isn’t a home visit — it’s at the provider’s place.',
  INVALID_SERVICE_NAME: 'Give each service a name (2–60 characters).',
  INVALID_PRICE: 'Prices are whole shillings, at least KES 100.',
  INVALID_WHERE: 'Pick where each service happens.',
  TOO_MANY_SERVICES: 'Up to 30 services on a menu.',
  PICK_WHERE: 'Pick where you’d like it: at your place or theirs.',
  INVALID_TRAVEL: 'Travel: 1–40 km, and a fee up to KES 3,000.',
  INVALID_CAPACITY: 'Chairs / staff: between 1 and 20.',
  HOME_MASSAGE_NOT_YET:
    'At-home massage opens for therapists with 10+ completed bookings and an owner score of 800+.',
  HOME_MASSAGE_SCORE_TOO_LOW:
    'At-home massage is for customers with a ZUVO Score of 700+. Book at the therapist’s premises, or complete a few more bookings first.',
  DEPOSIT_ONLY_FOR_BIG_JOBS: 'Deposits are for services of KES 5,000 or more.',
  INVALID_DEPOSIT: 'Deposits are 20–50%.',
  INVALID_DELIVERY_DAYS: 'Delivery within 1–30 days.',
  INVALID_DELIVERY_LINK: 'Paste the full link to the files — it should start with https://.',
  NOT_DELIVERABLE: 'This booking can’t be marked as delivered right now.',
  NOT_DELIVERED: 'Nothing has been delivered yet. We’ll tell you when it has.',
  NO_DELIVERY_FOR_THIS_BOOKING: 'Nothing needs delivering for this booking.',

  // Enquiries and quotes
  ENQUIRY_ONLY: 'Venues are booked by enquiry — send one from the listing.',
  NOT_A_VENUE: 'Only venues and air charters take quote requests.',
  ROUTE_REQUIRED: 'Add where the flight starts and where it goes.',
  TOO_MANY_PASSENGERS: 'That’s more passengers than this aircraft seats.',
  INVALID_EVENT_TYPE: 'Pick what the request is for.',
  EVENT_TOO_SOON: 'Enquiries need at least 24 hours’ notice so the venue can quote.',
  INVALID_TIME_RANGE: 'Check the start and end times.',
  INVALID_BUDGET: 'The minimum budget is above the maximum.',
  ENQUIRY_LIMIT: 'You’ve sent 10 enquiries today. Try again tomorrow.',
  ENQUIRY_EXISTS: 'You already have an open enquiry with this venue.',
  ENQUIRY_NOT_FOUND: 'Enquiry not found.',
  ENQUIRY_CLOSED: 'This enquiry is closed.',
  QUOTE_EXPIRED: 'This quote has expired. Ask the venue for a new one.',
  ALCOHOL_CONFIRMATION_REQUIRED: 'Confirm whether alcohol will be served — it affects your cover.',

  // Checking in
  QR_EXPIRED: 'This QR is outside its valid time window.',
  TOKEN_INVALID: 'QR code expired or invalid. Ask the renter to refresh.',
  WRONG_LOCATION: "You're not at this listing's location.",
  ALREADY_CHECKED_IN: 'Already checked in.',
  PAYMENT_PENDING: 'Payment not confirmed yet — do not admit.',
  NOT_YOUR_LISTING: 'This booking is for a listing you do not manage.',
  TOO_FAR: "You're not close enough to check in.",
  CHECKIN_NOT_OPEN: 'Check-in isn’t open yet for this booking.',
  CHECKIN_CLOSED: 'Check-in for this booking has closed.',
  GPS_ACCURACY_TOO_LOW: 'GPS signal too weak. Step outside or scan the QR instead.',
  LOCATION_REQUIRED: 'Turn on location — the QR only works at the venue.',
  NO_BOOKING_NOW: 'You don’t have a booking here starting now.',
  QR_REVOKED: 'This QR has been replaced. Ask the owner for the new one.',
  QR_UNREADABLE: 'That isn’t a ZUVO QR code.',

  // The running session
  SESSION_NOT_ACTIVE: 'This session isn’t running — it hasn’t started or has already ended.',
  ONLY_GUEST_CHECKS_OUT: 'Only the guest can check out before the end of their stay.',
  OVERTIME_UNPAID:
    'You have unpaid overtime from a past session. Pay it from that booking (Bookings tab), or settle it with the owner — then book again.',
  EXTENSION_NOT_OFFERED: 'That extension isn’t available for this listing.',
  EXTENSION_TOO_SHORT: 'That extension would already be over — pick a longer one.',
  NOTHING_OWED: 'Nothing left to pay for this session.',
  OVERTIME_PAYMENT_IN_PROGRESS:
    'The renter is paying this right now on M-Pesa — wait a minute and check again.',

  // Disputes
  DISPUTE_WINDOW_CLOSED: 'The window to report an issue has closed.',
  ALREADY_DISPUTED: 'An issue has already been reported for this booking.',
  ONLY_RENTER_REPORTS_OWNER_NO_SHOW: 'Only the renter can report an owner no-show.',
  DISPUTE_CLOSED: 'This dispute is already closed.',
  CANNOT_DECIDE_OWN_DISPUTE: "You can't decide a dispute you're part of.",
  ESCALATE_TO_INSURER:
    'Compensation is above the KES 30,000 protection limit — escalate to the insurer.',
  REFUND_EXCEEDS_PAID: 'Refund is more than the renter paid.',
  RENTER_WINS_NO_COMPENSATION: 'A renter-wins decision cannot pay the owner compensation.',
  OWNER_WINS_NO_REFUND: 'An owner-wins decision cannot refund the renter.',
  NO_FAULT_NO_TRANSFERS: 'No-fault means no refund and no compensation.',
  AIRCRAFT_DAMAGE_NOT_COVERED:
    'ZUVO protection doesn’t cover aircraft damage. Claim from the aircraft’s own insurance.',

  // Condition records and deposits
  NO_CONDITION_RECORD_FOR_CATEGORY: 'This booking doesn’t need a condition record.',
  OWNER_ONLY: 'Only the owner can do that.',
  BOOKING_NOT_CONFIRMED: 'The booking isn’t confirmed yet.',
  TOO_EARLY_FOR_CHECKOUT: 'Checkout photos can be taken from 24 hours before the start.',
  BOOKING_NOT_IN_PROGRESS: 'Return photos are taken once the rental has started.',
  CHECKOUT_NOT_SIGNED: 'The checkout record must be signed first.',
  ODOMETER_WENT_BACKWARDS: 'The odometer is lower than at checkout.',
  ODOMETER_AND_FUEL_REQUIRED: 'Enter the odometer reading and fuel level.',
  PHOTO_NOT_FOR_BOOKING: 'That photo doesn’t belong to this booking.',
  ALREADY_SIGNED: 'This record has already been signed.',
  RECORD_NOT_FOUND: 'Take the photos first.',
  OTP_REQUIRED: 'Enter the code the renter received.',
  NOT_RELEASABLE: 'This booking can’t be released right now.',

  // Reviews
  NOT_REVIEWABLE: 'You can review once the session has taken place.',
  REVIEW_WINDOW_CLOSED: 'Reviews close 48 hours after the session.',
  REVIEW_LOCKED: 'Reviews can’t be changed once they’re published or after 48 hours.',
  ALREADY_REVIEWED: 'You’ve already left a review for this.',
  CONTACT_DETAILS_NOT_ALLOWED: 'Please don’t share phone numbers or ask to pay outside ZUVO.',
  CANNOT_REPORT_OWN: 'You can’t report your own review.',
  ALREADY_REPLIED: 'You’ve already replied to this review.',

  // Paying and the wallet
  PAYMENT_PROVIDER_UNAVAILABLE: 'Payments aren’t working right now. Try again in a few minutes.',
  BOOKING_NOT_PAYABLE:
    'This booking can’t be paid any more. Check it under Bookings, or book again.',
  WHOLE_SHILLINGS_ONLY: 'Enter a whole number of shillings.',
  NOT_PAID_YET: 'The receipt is ready once the booking is paid.',
  CARD_DECLINED: 'The card was declined. Try another card, or pay with M-Pesa.',
  CARD_NOT_FOR_THIS_BOOKING: 'This booking can’t be paid by card — use M-Pesa.',
  WALLET_PAYMENTS_OFF: 'Paying from your ZUVO wallet isn’t available yet — use M-Pesa.',
  WALLET_EMPTY: 'There’s nothing in your ZUVO wallet to use.',
  WALLET_ALREADY_USED:
    'Part of this booking is already paid from your ZUVO wallet — pay the rest with M-Pesa.',
  INSUFFICIENT_BALANCE: 'That is more than your available balance.',
  BELOW_MINIMUM_WITHDRAWAL: 'Minimum withdrawal is KES 500.',
  WITHDRAWAL_LIMIT: 'You have reached 3 instant withdrawals today. Try again tomorrow.',
  PAYOUTS_PAUSED:
    'Withdrawals are paused for a short while. Your money is safe in your wallet — try again soon.',

  // Sponsors and split payments
  BELOW_SPONSOR_MINIMUM: 'The smallest amount is KES 100 (or whatever is left, if less).',
  MORE_THAN_LEFT: 'That’s more than is left to pay.',
  SPONSOR_LINK_CLOSED: 'This link isn’t taking money any more. Check with whoever sent it to you.',
  TOO_CLOSE_TO_START: 'Too close to kick-off to wait for a sponsor — pay now to keep the slot.',
  SPLIT_REQUESTED: 'You chose to split this with the squad — sponsors can’t be added to it.',
  NOT_A_TEAM_BOOKING: 'Only a booking made for a team can be split.',
  BOOKING_NOT_PAID: 'This booking isn’t paid yet. Pay for it first.',
  SPLIT_WINDOW_CLOSED: 'It’s too late to split this booking.',
  INVALID_SPLIT_MEMBERS: 'Pick teammates from this squad (not yourself).',
  SPLIT_TOO_SMALL: 'The amount is too small to split.',
  SPLIT_EXISTS: 'This booking is already split.',
  SPLIT_NOT_FOUND: 'No split for this booking.',
  SPLIT_CLOSED: 'This split is no longer collecting.',
  REMINDER_TOO_SOON: 'You just reminded them — try again in a few minutes.',
  ALREADY_PAID: 'You’ve already paid your share.',

  // Invite and promo codes
  REFERRAL_CODE_INVALID: 'That code isn’t right — check it with your friend.',
  REFERRAL_OWN_CODE: 'That’s your own code — share it with friends instead.',
  REFERRAL_ALREADY_CLAIMED: 'You’ve already used a friend’s code.',
  REFERRAL_TOO_LATE: 'Codes can be entered within 14 days of signing up.',
  REFERRAL_AFTER_BOOKING: 'Codes are for new members, before their first booking.',
  REFERRALS_OFF: 'Invites are paused right now.',
  PROMO_CODE_INVALID: 'That code isn’t right — check the spelling.',
  PROMO_ENDED: 'That code has ended.',
  PROMO_USED_UP: 'That code has been fully used.',
  PROMO_ALREADY_USED: 'You’ve already used that code.',
  PROMO_NEW_CUSTOMERS_ONLY: 'That code is for people booking for the first time.',

  // Photos and documents
  PHOTO_TOO_SMALL: 'Photo is too small — use at least 800 × 600.',
  PHOTO_TOO_LARGE: 'Photo is larger than 10 MB.',
  PHOTO_FORMAT: 'Use a JPG, PNG, WebP or HEIC photo.',
  PHOTO_LIMIT_REACHED: 'You have reached the photo limit for this category.',
  PHOTO_UPLOAD_FAILED: 'Upload failed. Check your connection and try again.',
  PHOTO_NOT_UPLOADED: 'Upload did not complete. Try again.',
  INVALID_DOCUMENT_KIND: 'Pick what kind of document this is.',
  TOO_MANY_DOCUMENTS: 'You’ve uploaded the maximum number of documents for this listing.',

  // Listings and the people who run them
  INVALID_NOTICE: 'Pick one of the notice options.',
  PRICE_REQUIRED: 'Keep at least an hourly or a daily price.',
  INVALID_POLICY: 'Pick one of the cancellation policies offered for this kind of listing.',
  UNDER_REVIEW: 'ZUVO is checking this listing. You can do that once the check is done.',
  REVIEW_CHECKS_FAILED: 'A few things still need fixing — see the list above.',
  NOT_SENT_BACK: 'This listing isn’t waiting on you — ZUVO is already reviewing it.',
  LISTING_NOT_LIVE: 'Only live listings can do that — wait for approval first.',
  LISTING_NOT_PAUSED: 'This listing isn’t paused.',
  BLOCK_CONFLICTS_BOOKING: 'There’s a booking in that time. Blocks can’t cover existing bookings.',
  ALREADY_BLOCKED: 'Part of that time is already blocked.',
  INVALID_BLOCK: 'A block must end after it starts and last at most 14 days.',
  BLOCK_IN_PAST: 'That time has already passed.',
  CANNOT_ADD_SELF: 'That’s your own number — you already have access.',
  ALREADY_ATTENDANT: 'That number is already an attendant here.',
  ATTENDANT_LIMIT: 'Up to 10 attendants per listing.',
  ALREADY_ON_TEAM: 'They’re already on your team (or invited).',
  CANNOT_ADD_YOURSELF: 'That’s your own email or number.',
  TOO_MANY_STAFF: 'Up to 50 people on a team.',
  STAFF_NOT_FOUND: 'That person isn’t on your team any more.',
  TOO_MANY_CALENDARS: 'You can link up to 5 calendars to a listing.',
  CALENDAR_ALREADY_LINKED: 'That calendar is already linked.',
  ICAL_HOST_NOT_SUPPORTED:
    'Paste the calendar link from Airbnb, Booking.com, VRBO, Google or Outlook.',
  INVALID_ICAL_URL: 'That calendar link doesn’t look right — it should start with https://.',

  // Promotions
  ALREADY_PROMOTED: 'This listing already has that promotion running.',
  FEATURED_SOLD_OUT: 'All Featured spots in this area are taken right now — try Boost.',
  FEATURED_UNAVAILABLE: 'Featured isn’t available for this category right now.',
  BOOST_INVALID: 'Pick one of the Boost levels.',
  BID_TOO_LOW: 'That bid is below the lowest allowed — pick one of the options shown.',
  BID_TOO_HIGH: 'That bid is above the highest allowed — pick one of the options shown.',
  BUDGET_TOO_LOW: 'That daily limit is below the lowest allowed.',
  BUDGET_TOO_HIGH: 'That daily limit is above the highest allowed.',
  BUDGET_BELOW_BID: 'The daily limit must cover at least one tap.',
  ONLY_CPC_EDITS: 'Only pay-per-tap bids can be changed.',
  PROMOTIONS_OFF: 'Promotions are paused for now.',
  NEEDS_MORE_PHOTOS: 'Add at least 5 photos to promote this listing.',
  RATING_TOO_LOW: 'Promotions are for places rated 4.0 or more.',
  RECENT_OWNER_CANCELLATION:
    'You cancelled a booking in the last 30 days — promotions open again after that.',
  ONLY_BOOST_PAUSES: 'Only Boost can be paused.',

  // Offers and campaigns
  OFFERS_NOT_FOR_CATEGORY: 'Offers aren’t available for this kind of listing.',
  INVALID_OFFER: 'Pick one of the offers shown.',
  INVALID_OFFER_DISCOUNT: 'Pick one of the discounts shown.',
  INVALID_OFFER_WINDOW: 'Pick how soon a time has to start.',
  INVALID_OFFER_END: 'Pick how long the offer runs from the options shown.',
  LAST_MINUTE_NOT_FOR_CATEGORY: 'Last-minute offers aren’t available for stays.',
  LAUNCH_OFFER_TOO_LATE: 'Launch offers are for a listing’s first 60 days.',
  PRICE_RAISED_RECENTLY: 'You raised your price recently. New offers can start 30 days after that.',
  CAMPAIGN_NOT_OPEN: 'This campaign isn’t open.',
  CAMPAIGN_ENDED: 'This campaign is over.',
  CAMPAIGN_STARTED:
    'This campaign has started, so its terms can’t change now. You can still leave.',
  CAMPAIGN_NOT_FOR_CATEGORY: 'This listing isn’t in the campaign’s categories.',
  CAMPAIGN_DISCOUNT: 'Pick one of the discounts shown.',
  CAMPAIGN_QUANTITY: 'Pick how many bookings get this price.',

  // Events, adventures and classes
  SESSION_FULL: 'This date is full — join the waitlist and we’ll tell you if a spot opens.',
  ALREADY_JOINED: 'You already have a ticket for this date.',
  ALREADY_WAITLISTED: 'You’re already on the waitlist for this date.',
  WAIVER_REQUIRED: 'Please accept the safety note to join.',
  EMERGENCY_CONTACT_REQUIRED: 'Add an emergency contact (name and phone).',
  EMERGENCY_CONTACT_NOT_YOU: 'Your emergency contact should be someone else — not your own number.',
  HOST_CANNOT_JOIN: 'You’re hosting this one.',
  SESSION_CLOSED: 'This date has started or is no longer taking people.',
  TICKET_NOT_PAYABLE: 'This ticket doesn’t need paying.',
  CAPACITY_BELOW_TAKEN: 'More people than that have already joined. Enter a higher number.',
  START_TOO_SOON: 'Pick a start at least an hour from now.',
  WEEKLY_MAX_ONE_DAY: 'Weekly adventures can last up to a day. Multi-day trips are one-off.',
  MIN_ABOVE_CAPACITY: 'Minimum people can’t be more than max people.',
  INVALID_TICKET: 'That isn’t a valid ZUVO ticket.',
  TICKET_NOT_VALID: 'That ticket isn’t active (cancelled or unpaid).',
  TICKET_NOT_FOR_THIS_SESSION: 'That ticket is for a different date or adventure.',
  SESSION_NOT_CANCELLABLE: 'This date has already started or ended.',
  SESSION_STARTED: 'It has already started — tickets can’t be cancelled now.',
  PASS_WEEKLY_ONLY: 'Monthly passes are for weekly adventures.',
  NO_PASS: 'This adventure doesn’t sell monthly passes right now.',
  PASS_ALREADY_RENEWED: 'You’ve already renewed — your next 30 days are queued.',
  NO_PASS_FOR_THIS_DATE: 'Your pass doesn’t cover this date.',
  PASS_COVERS_ONE: 'A pass covers one person. Join with 1 spot, or pay for a group.',
  PASS_IN_USE: 'You’ve already used this pass, so it can’t be refunded.',
  PASS_COOLING_OFF_OVER: 'Passes can be refunded within 48 hours of buying.',
  PASS_NOT_CANCELLABLE: 'This pass can’t be cancelled any more.',
  PASS_NOT_PAYABLE: 'This pass can’t be paid any more — start again.',
  ADVENTURE_ENDED: 'This adventure has ended.',
  ADVENTURE_CHECKIN_CLOSED: 'Check-in opens 2 hours before the start and closes at the end.',
  ADVENTURE_NOT_FOUND: 'That trip, event or class isn’t open any more.',
  CAUSE_UNDER_REVIEW: 'ZUVO is checking this fundraiser — contributions open once it’s approved.',

  // The wall
  BIO_CONTACT_DETAILS:
    'Your bio can’t include phone numbers, emails or payment details — people reach you through ZUVO.',
  POST_BLOCKED:
    'Not posted: phone numbers and pay-me-directly offers can’t go on the wall. Keep bookings in ZUVO so everyone stays protected.',
  POST_TOO_LONG: 'Posts are up to 280 characters.',
  POST_LIMIT: 'You’ve posted a lot today — try again tomorrow.',
  POST_NOT_FOUND: 'That post was deleted or is no longer available.',
  CANNOT_REPORT_OWN_POST: 'You can’t report your own post — delete it instead.',
  EDIT_WINDOW_PASSED: 'Posts can only be edited for 24 hours. You can still delete it.',
  CANNOT_EDIT_REPOST: 'Reposts can’t be edited — undo it instead.',
  QUOTE_OR_REPLY: 'Quote or reply — not both at once.',
  INVALID_HASHTAG: 'That isn’t a valid #tag.',
  ONE_ATTACHMENT: 'A post can tag one trip, event, class or place. Remove one to post.',

  // Chat
  BLOCKED: 'You can’t message this person.',
  NOT_A_CONNECTION:
    'You can message friends, people you follow or who follow you, and people you’ve been to things with.',
  DIRECT_LIMIT:
    'You’ve started a lot of new chats today. Try again tomorrow — friends you follow each other with have no limit.',
  CANNOT_MESSAGE_YOURSELF: 'That’s you.',
  REPLY_NOT_FOUND: 'That message is no longer available to reply to.',
  THREAD_NOT_FOUND: 'Conversation not found.',
  NOT_IN_TEAM: 'This chat is for the team. Ask the captain to add you.',
  EMPTY_MESSAGE: 'Type a message first.',
  MESSAGE_BLOCKED:
    'Not sent: phone numbers and direct-payment requests can’t be shared in booking chats. Keep everything in ZUVO so you stay protected.',

  // Teams
  INVALID_FORMAT: 'Pick one of the formats for this sport.',
  INVALID_SPORT: 'Pick a sport from the list.',
  TEAM_IN_LEAGUE: 'Your team is in a league, so its sport and format can’t change until that ends.',
  TEAM_HAS_RESULTS:
    'Your team already has results, so its sport can’t change. Create a new team for another sport.',
  INVALID_PHONE: 'Enter a valid Kenyan mobile number, e.g. 0712 345 678.',
  TEAM_FULL: 'The squad is full. Remove someone or cancel an invite first.',
  USER_NOT_FOUND: 'Nobody on ZUVO has that @handle. Check it, or use their phone number.',
  ALREADY_MEMBER: 'That person is already in the team (or invited).',
  NOT_TEAM_MANAGER: 'Only the captain or vice-captain can do that.',
  NOT_TEAM_CAPTAIN: 'Only the captain can delete the team.',
  TEAM_HAS_BOOKING:
    'This team has a booking that isn’t finished. Cancel it or wait until it’s done, then delete the team.',
  TEAM_HAS_OPEN_MATCH:
    'This team has a match that isn’t finished. Cancel it or confirm the result first.',
  TEAM_IN_OPEN_LEAGUE: 'This team is in a league that’s open or running. Leave the league first.',
  JOIN_REQUEST_COOLDOWN:
    'The captain turned down your last request. You can ask again a week after that.',
  REMOVED_FROM_TEAM: 'You were removed from this team. Ask the captain to invite you back.',
  REQUEST_NOT_FOUND: 'That request was already answered or has expired.',
  CAPTAIN_ONLY: 'Only the captain can do that.',
  USE_CAPTAIN_TRANSFER: 'A team has one captain. Use “Make captain” to hand it over.',
  CAPTAIN_NEEDS_ACCOUNT: 'Only somebody with a ZUVO account can be captain.',
  CAPTAIN_MUST_TRANSFER: 'Hand the captaincy to another player before leaving.',
  JERSEY_TAKEN: 'Someone in the squad already has that number. Pick another one.',
  POLL_CLOSED: 'This poll is closed.',
  EVENT_IN_PAST: 'That time has already passed. Pick a later one.',
  TEAM_NOT_FOUND: 'Team not found.',
  TEAM_BOOKING_SPORTS_ONLY: 'Only sports bookings can be made for a team.',

  // Matches
  MATCH_NOT_FOUND: 'Match not found.',
  OPPONENT_REQUIRED: 'Pick who you’re playing against.',
  OPPONENT_NOT_FOUND: 'We couldn’t find that team. Pick another opponent.',
  CANNOT_PLAY_SELF: 'A team can’t play against itself. Pick another opponent.',
  SPORT_MISMATCH: 'The two teams play different sports. Pick a team that plays yours.',
  BOOKING_NOT_FOR_TEAM: 'That booking wasn’t made for this team. Pick another one.',
  INVALID_MATCH_TIME: 'Matches can be logged up to 7 days back or 60 days ahead.',
  MATCH_DAY_NOT_OPEN: 'Match day opens 15 minutes before kick-off.',
  MATCH_ALREADY_STARTED: 'This match has already started.',
  MATCH_CANCELLED_ELSEWHERE:
    'This match belongs to a challenge or a league, and can only be cancelled there.',
  MATCH_NOT_LIVE: 'This match isn’t being played right now.',
  RESULT_SUBMITTED: 'A result has been entered — the match log is locked.',
  RESULT_LOCKED: 'This result is final and can’t be changed.',
  PLAYER_NOT_IN_TEAM: 'That player isn’t in this squad.',
  PLAYER_REQUIRED: 'Pick a player.',
  SAME_PLAYER: 'Pick two different players.',
  NOT_IN_SQUAD: 'You’re not in either squad for this match.',
  NOT_THE_TEAM_QR: 'That’s another code. Scan the team QR on your captain’s phone.',
  MATCH_CHECKIN_CLOSED: 'Check-in for this match is closed.',
  VOTING_CLOSED: 'Voting for this match has closed.',
  CANNOT_VOTE_SELF: 'You can’t vote for yourself — pick another player.',
  NOT_CHECKED_IN: 'Only players who checked in to this match can vote.',
  NOMINEE_NOT_PLAYING: 'That player wasn’t in this match. Pick someone who played.',
  ALREADY_VOTED: 'You’ve already voted for this match.',
  HOME_CAPTAIN_ONLY: 'Only the home team’s captain can do that.',

  // Challenges and pickup games
  CHALLENGE_NOT_FOUND: 'Challenge not found.',
  CANNOT_CHALLENGE_SELF: 'You can’t challenge your own team.',
  TEAM_PRIVATE: 'That team is private and can’t be challenged.',
  CHALLENGE_ALREADY_PENDING: 'There’s already a pending challenge between these teams.',
  OPEN_CHALLENGE_EXISTS: 'Your team already has an open challenge. Cancel it to post another.',
  INVALID_SLOTS:
    'Times must start at least 2 hours from now, within 60 days, and last 30 min–4 hours.',
  NOT_YOUR_MOVE: 'Waiting for the other team to respond.',
  COUNTER_LIMIT: 'You’ve reached 3 counter-proposals. Accept or decline.',
  CHALLENGE_CLOSED: 'This challenge is no longer open.',
  ALREADY_INTERESTED: 'Your team has already shown interest.',
  TEAM_NOT_INTERESTED: 'That team hasn’t shown interest.',
  SLOT_PASSED: 'That time has passed. Pick another one.',
  CANCEL_PITCH_FIRST: 'Cancel your pitch first, so that both teams get back what its terms give.',
  BOOKING_TIME_MISMATCH: 'Book the pitch for the agreed time.',
  CHALLENGE_BEING_BOOKED:
    'Somebody is booking a pitch for this challenge right now. Try again in a few minutes.',
  CHALLENGE_ALREADY_BOOKED: 'A pitch is already booked for this challenge.',
  NOT_AGREED_YET: 'Agree a time first.',
  CHALLENGER_ONLY: 'Only the challenging team can do that.',
  TEAM_REQUIRED: 'Choose a team.',
  PICKUP_NOT_FOUND: 'Post not found.',
  PICKUP_POST_EXISTS: 'You already have an active post for this sport.',
  PICKUP_CLOSED: 'This post is no longer open.',
  INVALID_EVENT_TIME: 'Pick a time within the post’s window.',
  CANNOT_APPLY_OWN_POST: 'That’s your own post.',
  ALREADY_APPLIED: 'You’ve already responded to this post.',
  APPLICATION_NOT_FOUND: 'Request not found.',
  APPLICATION_CLOSED: 'This request has already been answered.',
  NOT_YOUR_POST: 'Only the person who posted this can do that.',

  // Leagues
  LEAGUE_NOT_FOUND: 'League not found.',
  INVALID_SCHEDULE: 'Pick the day(s) and a start time.',
  INVALID_DEADLINE: 'Registration must close before the season starts.',
  REGISTRATION_CLOSED: 'Registration for this league is closed.',
  FORMAT_MISMATCH: 'This league is for a different sport or format.',
  LEAGUE_FULL: 'This league is full.',
  ALREADY_REGISTERED: 'Your team is already registered.',
  LEAGUE_STARTED: 'The league has already started.',
  NOT_REGISTERED: 'Your team isn’t registered.',
  ORGANISER_ONLY: 'Only the organiser can do that.',
  NOT_ENOUGH_TEAMS: 'You need at least 3 teams to start.',

  // Invitations
  INVITE_EXPIRED:
    'This invite has expired — ask whoever invited you (your captain or company admin) to send it again.',
  INVITE_NOT_FOUND: 'This invite isn’t open any more — it may already have been used.',
  EMAIL_BUDGET_REACHED: 'We’ve sent as many invite emails as we can for now. Try again tomorrow.',
  TOO_MANY_ROWS: 'Up to 500 people at a time — split the list.',

  // Companies
  KRA_PIN_INVALID: 'A KRA PIN is a letter, 9 digits and a letter, e.g. P051234567X.',
  WEBSITE_INVALID: 'Enter a web address like yourcompany.co.ke.',
  PARTNER_CODE_UNKNOWN:
    'We don’t recognise that partner code — check it with whoever gave it to you, or leave it empty.',
  COMPANY_NAME_INVALID: 'Enter the company’s name (2–120 characters).',
  COMPANY_NOT_ACTIVE:
    'This company account isn’t active yet — ZUVO checks new companies first (usually within a day).',
  COMPANY_NOT_FOUND: 'You’re not a member of that company.',
  PROFILE_UNAVAILABLE: 'This profile isn’t available.',
  COMPANY_PAGE_NOT_FOUND: 'That company isn’t on ZUVO.',
  NOT_A_COMPANY_MEMBER: 'You’re not in that company. Ask its admin to invite you.',
  ALREADY_A_MEMBER: 'That number is already in the company (or invited).',
  LAST_ADMIN: 'A company needs at least one admin — make someone else admin first.',
  COMPANY_ROLE_REQUIRED: 'Only the company’s admin (or finance, for money) can do this.',
  TOO_MANY_MEMBERS: 'This company is full. Remove someone to add another.',
  MEMBER_NOT_FOUND: 'That person isn’t in this company any more.',
  MEMBER_PAUSED:
    'Your company has paused your spending — ask your company admin, or pay by M-Pesa.',
  CANT_PAUSE_YOURSELF: 'You can’t pause yourself.',
  MEMBER_NOT_ACTIVE: 'They haven’t joined yet — only people who have joined can be paused.',
  INVALID_LIMIT: 'Limits are in whole shillings (no cents).',
  INVALID_KINDS: 'Pick categories from the list.',
  BELOW_WHAT_IS_OWED: 'That’s less than the company already owes. Enter a higher amount.',
  INVALID_RATE: 'Pick a discount between 5% and 50%.',
  COST_CENTRE_REQUIRED: 'Pick the cost centre this is for.',
  INVALID_COST_CENTRE: 'That cost centre isn’t on your company’s list.',
  INVALID_COST_CENTRES: 'Up to 30 cost centres, each up to 60 characters.',
  INVALID_WEEKS: 'Pick how many weeks to repeat it.',
  SERIES_NEEDS_APPROVAL: 'A repeat this big needs your company’s admin or finance to book it.',
  SERIES_WEEKS_TAKEN:
    'One or more of those weeks is already taken — pick another time or fewer weeks.',
  APPROVAL_ALREADY_SENT:
    'You’ve already sent this for approval — we’ll tell you when it’s answered.',
  NO_APPROVER:
    'Nobody else in your company can approve this. Pay by M-Pesa, or ask for a second admin.',
  CANT_APPROVE_OWN: 'Another admin or finance person approves your own requests.',
  APPROVAL_EXPIRED: 'This request timed out — the slot was released.',
  APPROVAL_NOT_FOUND: 'This request has already been answered.',
  COMPANY_PAYMENT_PENDING:
    'A company payment is already on its way. Wait a minute and check again.',
  NOT_ALLOWED_BY_COMPANY:
    'Your company doesn’t cover this kind of booking — pay with M-Pesa instead.',
  TICKETS_NEED_APPROVAL: 'Tickets this big need your company’s admin or finance to buy them.',
  PAY_WITH_COMPANY: 'This ticket is for your company — pay with the company.',
  OVER_BOOKING_LIMIT:
    'This is more than your company lets you spend on one booking — ask your company admin to raise it, or pay by M-Pesa.',
  OVER_MONTHLY_LIMIT:
    'This would take you over your company’s monthly limit — ask your company admin, or pay by M-Pesa.',
  OVER_INVOICE_MAX:
    'This is more than this place takes on invoice — top up the company wallet, or pay by M-Pesa.',
  COMPANY_WALLET_LOW:
    'The company wallet doesn’t have enough for this. Ask your company’s finance or admin to top it up.',
  COMPANY_PAY_NOT_AVAILABLE:
    'This booking can’t be paid with the company (team splits and deposit-then-balance services are paid by M-Pesa).',
  COMPANY_VENUE_NOT_VERIFIED:
    'Your company can’t pay here yet — this place isn’t a ZUVO-verified business. Pay by M-Pesa instead.',
  CARD_UNAVAILABLE: 'Card payments aren’t working right now. Try again later, or use M-Pesa.',
  COMPANY_CARD_PAUSED:
    'The company’s saved card is paused after a disputed charge. ZUVO will be in touch.',
  COMPANY_NO_CARD: 'The company has no saved card yet. Add one first.',
  INVALID_TOPUP_THRESHOLD:
    'Enter how low the wallet may get before it’s topped up, in whole shillings.',
  INVALID_TOPUP_AMOUNT: 'Top up between KES 500 and KES 250,000 at a time.',
  COMPANY_WALLET_NOT_EMPTY:
    'There’s still money in the company wallet. Ask ZUVO support to send it back to the company first.',
  COMPANY_HAS_DEBT: 'The company still owes money on an invoice or charge — settle it first.',
  COMPANY_HAS_APPROVALS: 'Bookings are waiting for approval — approve or decline them first.',
  COMPANY_HAS_UPCOMING_BOOKINGS:
    'There are upcoming bookings on the company — cancel or finish them first.',
  COMPANY_ALREADY_CLOSED: 'This company account is already closed.',

  // Wellness plans
  NO_WELLNESS_PLAN: 'You need to be on a wellness plan to add family members.',
  TOO_MANY_PLANS: 'Your company can’t have any more wellness plans. Remove one to add another.',
  PLAN_NAME_REQUIRED: 'Give the plan a name.',
  PLAN_NOT_FOUND: 'That wellness plan no longer exists.',
  INVALID_ALLOWANCES: 'Set at least one allowance, in whole shillings.',
  WELLNESS_ALLOWANCE_USED:
    'You’ve used up this month’s wellness allowance. Pay by M-Pesa, or wait for next month.',
  OVER_WELLNESS_ALLOWANCE: 'This is more than what’s left of your wellness allowance this month.',
  VENUE_NOT_VERIFIED:
    'Your wellness plan can’t pay here yet — it isn’t a ZUVO-verified wellness venue.',
  FAMILY_WELLNESS_ONLY:
    'Dependants can use the company’s money for wellness only. Pay for this one by M-Pesa.',
  FAMILY_CANT_ADD: 'Only the employee can add dependants.',
  FAMILY_OFF: 'Your company doesn’t include dependants on its plan.',
  FAMILY_FULL: 'You’ve added as many dependants as your company allows.',
  FAMILY_NOT_YOURSELF: 'You can’t add yourself as a dependant.',
  DEPENDANT_UNDER_18: 'A company can only pay for people who are 18 or older.',

  // Families and teens
  FAMILY_NONE: 'You’re not on a family plan yet. Pay another way.',
  FAMILY_PAUSED:
    'Your family isn’t paying for your bookings right now — ask the person who pays to switch it back on.',
  FAMILY_HAS_PAYER:
    'Somebody already pays for your bookings. Leave their family before you change that.',
  FAMILY_HAS_PEOPLE:
    'You pay for a family yourself, so nobody else can pay for you. Remove its people first.',
  FAMILY_INVITE_GONE: 'That invitation is no longer open.',
  FAMILY_MEMBER_GONE: 'They are no longer in your family.',
  FAMILY_NOT_ALLOWED:
    'Your family plan doesn’t cover this kind of booking — ask the person who pays.',
  FAMILY_NOT_FOR_THIS_BOOKING:
    'Family can’t pay for this one (company, wallet or deposit bookings) — pay another way.',
  FAMILY_OVER_BOOKING_LIMIT:
    'This is more than your family lets you spend on one booking — ask the person who pays to raise it.',
  FAMILY_OVER_MONTH_LIMIT:
    'This would take you over your family’s monthly limit — ask the person who pays to raise it.',
  FAMILY_ALREADY_ASKED:
    'You’ve already asked your family to pay — we’ll tell you when they answer.',
  FAMILY_ALREADY_ADDED: 'That number is already in your family.',
  FAMILY_ALREADY_MEMBER: 'That person is already on a family plan.',
  FAMILY_MAX: 'Your family is full (6 people). Remove someone to add another.',
  FAMILY_SELF: 'You can’t add yourself.',
  FAMILY_PHONE_IS_TEEN:
    'That number belongs to a teen account — teens are added by opening their account.',
  FAMILY_PHONE_LEADS_A_FAMILY: 'That person pays for their own family, so they can’t be on yours.',
  FAMILY_GROUPS: 'Pick at least one thing they can book.',
  FAMILY_LIMIT: 'Limits must be whole shillings.',
  FAMILY_STATUS: 'They need to accept the invite first.',
  FAMILY_NO_CARD: 'No saved card — save a card or approve with M-Pesa.',
  FAMILY_CARD_PAUSED: 'Your saved card is paused after a disputed charge. ZUVO will be in touch.',
  FAMILY_VENUE_NOT_VERIFIED:
    'Family can’t pay here yet — this place isn’t a ZUVO-verified business.',
  INVALID_RELATIONSHIP: 'Pick how they’re related to you.',
  REQUEST_CLOSED: 'This request was already answered.',
  REQUEST_EXPIRED: 'This request ran out of time — the hold was released.',
  NOT_FOR_UNDER_18:
    'This place hasn’t opened bookings to under-18s on their own. Look for places that welcome under-18s — or book with your parent.',
  TEEN_NOT_ALLOWED: 'Teen accounts can’t do this. Ask your parent or guardian to do it.',
  TOO_YOUNG: 'You’re under this host’s minimum age.',
  TEEN_ACCOUNTS_OFF: 'Accounts for 13–17s aren’t available yet.',
  TEEN_AGE: 'Teen accounts are for ages 13 to 17. Check the date of birth.',
  TEEN_CONSENT_REQUIRED: 'Please confirm your consent as the parent or guardian.',
  DATE_OF_BIRTH_INVALID: 'Enter the date of birth as YYYY-MM-DD, e.g. 2011-04-23.',
  MINORS_SPORT_ONLY: 'Only sport places can welcome under-18s on their own.',
  MINORS_NOT_FOR_EVENTS: 'Events can’t welcome under-18s on their own.',
}
