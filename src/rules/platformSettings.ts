/** What staff can change in their console while the platform runs, with the words shown there. */
import { TEEN_AGES } from './families'
import { formatKes } from './money'
import { REFERRAL_CLAIM_DAYS, REFERRAL_MIN_BOOKING_CENTS, REFERRAL_MONTHLY_CAP } from './referrals'
import { STAY_GPS_CHECKIN_RADIUS_M } from './stays'
import { GPS_CHECKIN_RADIUS_M } from './time'

type SettingBase = {
  key: string
  /** The heading it stands under. */
  group: string
  label: string
  help: string
  /** A warning shown next to the setting. */
  caution?: string
}

export type PlatformSetting = SettingBase &
  (
    | { type: 'boolean' }
    /** Both ends of the range are allowed. */
    | { type: 'integer'; min: number; max: number; unit: string }
    /** A calendar date, or empty. */
    | { type: 'date' }
    | { type: 'text'; placeholder?: string }
    | { type: 'choice'; choices: readonly { value: string; label: string }[] }
  )

/** In the order of the console. */
export const PLATFORM_SETTINGS = [
  {
    key: 'checkin_location',
    group: 'Check-ins',
    type: 'boolean',
    label: 'Check-ins must be on site',
    help: `GPS check-in within ${GPS_CHECKIN_RADIUS_M} m (${STAY_GPS_CHECKIN_RADIUS_M} m for stays), QR scans near the venue, home-visit arrival near the address. Off: check-ins work from anywhere (distance is still recorded).`,
    caution:
      'Check-in is the proof a renter showed up (no-shows, owner payouts). Keep it on for real customers.',
  },
  {
    key: 'promotions_on',
    group: 'Promotions',
    type: 'boolean',
    label: 'Sponsored listings',
    help: 'Owners can buy Featured and Boost promotions, and sponsored cards show (labelled) in Explore, search and the website. Off: no sponsored cards anywhere and nothing new can be bought; running promotions pause.',
  },
  {
    key: 'cpc_min_bid_kes',
    group: 'Promotions',
    type: 'integer',
    label: 'Pay per tap · lowest bid',
    min: 1,
    max: 10_000,
    unit: 'KES per tap',
    help: 'The least an owner can bid for one tap on their sponsored card. Running promotions keep their bid.',
  },
  {
    key: 'cpc_max_bid_kes',
    group: 'Promotions',
    type: 'integer',
    label: 'Pay per tap · highest bid',
    min: 1,
    max: 10_000,
    unit: 'KES per tap',
    help: 'The most an owner can bid for one tap.',
  },
  {
    key: 'cpc_min_daily_kes',
    group: 'Promotions',
    type: 'integer',
    label: 'Pay per tap · lowest daily limit',
    min: 1,
    max: 1_000_000,
    unit: 'KES a day',
    help: 'The smallest daily spending limit an owner can set.',
  },
  {
    key: 'cpc_max_daily_kes',
    group: 'Promotions',
    type: 'integer',
    label: 'Pay per tap · highest daily limit',
    min: 1,
    max: 1_000_000,
    unit: 'KES a day',
    help: 'The largest daily spending limit an owner can set.',
  },
  {
    key: 'wallet_payments',
    group: 'Payments',
    type: 'boolean',
    label: 'Pay from the ZUVO wallet',
    help: 'Renters can pay a booking from their ZUVO wallet balance (refunds, returned deposits, earnings) — first, with M-Pesa for the rest. The wallet can’t be topped up; anything not used goes back to it.',
    caution:
      'Off until legal sign-off: spending a held balance on other people’s services is what CBK rules look at (National Payment System Act).',
  },
  {
    key: 'payout_phone_check',
    group: 'Payments',
    type: 'boolean',
    label: 'Payouts need a confirmed phone',
    help: 'On: before the first payout, owners who signed up with an email code confirm their phone with one SMS code (paying by M-Pesa from it also counts). Off: payouts go to the account’s sign-in phone without that step — still only that phone, and owners still need a verified ID.',
    caution:
      'Keep on once texts are back: it stops money going to a mistyped or someone else’s number.',
  },
  {
    key: 'teen_accounts',
    group: 'Payments',
    type: 'boolean',
    label: `ZUVO Family · teen accounts (${TEEN_AGES})`,
    help: `Parents can open an account for a child aged ${TEEN_AGES}, with their consent recorded. Teens book sport at places that welcome under-18s, paid by the parent; no chat, wall, teams or public profile.`,
    caution:
      'Off until the Terms, Privacy Policy and data protection assessment cover children (Data Protection Act 2019, s.33).',
  },
  {
    key: 'company_credit',
    group: 'ZUVO for Business',
    type: 'boolean',
    label: 'Company invoice credit',
    help: 'Companies ZUVO has checked and given a credit limit can book on account and pay by invoice. Off: wallet only, everywhere.',
  },
  {
    key: 'partner_sponsorship',
    group: 'ZUVO for Business',
    type: 'boolean',
    label: 'Partner sponsorships (insurers & brokers)',
    help: 'Partners can pre-fund a balance with ZUVO and sponsor client companies’ wellness budgets each month (a set amount per person on a plan). Off: no new funding or sponsorships, and nothing is credited.',
    caution:
      'ZUVO holds the partners’ money until it’s credited — keep off in production until the CBK / legal view on holding funds is in.',
  },
  {
    key: 'company_verified_only_from',
    group: 'ZUVO for Business',
    type: 'date',
    label: 'Company work bookings: verified businesses only from',
    help: 'From this date companies pay only at places ZUVO has checked (business permit or the papers for their category; stays, aircraft and vehicles as when they went live). Staff can still book anywhere with their own money. Empty: companies pay any listing they allow. ZUVO Family payers always need a verified place.',
    caution:
      'Give owners and companies notice: company bookings at unverified places stop from this date until their papers are accepted.',
  },
  {
    key: 'wellness_verified_only_from',
    group: 'ZUVO for Business',
    type: 'date',
    label: 'Wellness plans pay verified venues only from',
    help: 'From this date company wellness plans pay only gyms, pools, pitches, courts, trainers and therapists whose papers ZUVO has accepted (business permit, certificates). Anyone can still book them with their own money. Empty: plans pay any venue in a covered category.',
    caution:
      'Give owners notice before moving it earlier: their company bookings stop until their papers are accepted.',
  },
  {
    key: 'card_fee_bps',
    group: 'ZUVO for Business',
    type: 'integer',
    label: 'Card top-up fee',
    min: 0,
    max: 1_000,
    unit: 'basis points (290 = 2.9%)',
    help: 'Added to company card top-ups so the wallet gets the full amount after the gateway’s fee.',
  },
  {
    key: 'company_fee_discount_bps',
    group: 'ZUVO for Business',
    type: 'integer',
    label: 'Business discount on ZUVO’s fee',
    min: 0,
    max: 5_000,
    unit: 'basis points of ZUVO’s fee (500 = 5%; 0 = paused)',
    help: 'Taken off ZUVO’s fee on every company-paid booking and handed back to the company wallet (or off the invoice). Owners’ own company rates are separate and not affected.',
    caution:
      'Applies to company bookings paid from now on; bookings already paid keep their discount.',
  },
  {
    key: 'wellness_fee_kes',
    group: 'ZUVO for Business',
    type: 'integer',
    label: 'Wellness plan fee',
    min: 0,
    max: 10_000,
    unit: 'KES per employee a month (0 = free)',
    help: 'Billed once a month for each person on a wellness plan, to the company account (paid from the wallet, or on the next invoice). A company can have its own price under Companies.',
    caution: 'Companies are charged this from the next monthly bill.',
  },
  {
    key: 'wellness_pilot_months',
    group: 'ZUVO for Business',
    type: 'integer',
    label: 'Wellness free pilot',
    min: 0,
    max: 12,
    unit: 'months free from a company’s first plan (0 = no pilot)',
    help: 'Starts the first time a company has someone on a wellness plan: that month and the following ones up to this number are free; the first bill is on the 1st after.',
    caution:
      'Changes pilots that start from now on; companies already in a pilot keep their end date.',
  },
  {
    key: 'referral_reward_kes',
    group: 'Referrals',
    type: 'integer',
    label: 'Inviter’s reward',
    min: 0,
    max: 2_000,
    unit: 'KES booking credit (0 = referrals off)',
    help: `Booking credit for the person who shared their code, once their friend’s first booking (${formatKes(REFERRAL_MIN_BOOKING_CENTS)} or more) is paid. Up to ${REFERRAL_MONTHLY_CAP} a month each. Credit can’t be withdrawn — it only comes off ZUVO’s fee on their bookings.`,
    caution:
      'Set to 0 to switch referrals off: codes can no longer be entered. Credit already given stays.',
  },
  {
    key: 'referral_welcome_kes',
    group: 'Referrals',
    type: 'integer',
    label: 'Friend’s welcome credit',
    min: 0,
    max: 2_000,
    unit: 'KES booking credit off their first bookings',
    help: `Given when someone enters a friend’s code (within ${REFERRAL_CLAIM_DAYS} days of signing up, before any paid booking). Taken off ZUVO’s fee on their bookings until used.`,
  },
  {
    key: 'show_price_breakdown',
    group: 'Prices & receipts',
    type: 'boolean',
    label: 'Show price breakdowns',
    help: 'On: customers see the rental, ZUVO’s platform fee and the protection fee as separate lines — on the booking review screen, receipts and receipt emails. Off: just the total (a refundable deposit is still shown on its own).',
    caution:
      'KRA tax invoices (eTIMS) always list every line. Owners’ earnings screens are not affected.',
  },
  {
    key: 'sms_mode',
    group: 'Texts & sign-up',
    type: 'choice',
    label: 'Which texts are sent',
    choices: [
      { value: 'all', label: 'All texts' },
      { value: 'essential', label: 'Essential only (codes, money, safety)' },
    ],
    help: 'Essential only cuts SMS cost: other messages go by push / email.',
  },
  {
    key: 'signup_code',
    group: 'Texts & sign-up',
    type: 'choice',
    label: 'Sign-up code sent by',
    choices: [
      { value: 'sms', label: 'SMS' },
      { value: 'email', label: 'Email' },
    ],
    help: 'How new accounts get their confirmation code.',
  },
  {
    key: 'launch_promo_until',
    group: 'Fees',
    type: 'date',
    label: 'Launch promo ends',
    help: 'Until this date new owners list with no owner fee. Empty: no promo.',
    caution: 'Changes what owners are charged.',
  },
  {
    key: 'app_min_version',
    group: 'App versions',
    type: 'text',
    label: 'Minimum app version',
    placeholder: 'e.g. 1.4.0',
    help: 'Older apps are asked to update before they can continue. Empty: no minimum.',
    caution: 'Set it only once that version is live in both stores.',
  },
  {
    key: 'app_latest_version',
    group: 'App versions',
    type: 'text',
    label: 'Latest app version',
    placeholder: 'e.g. 1.5.0',
    help: 'Older apps see a gentle “update available”. Empty: none.',
  },
  {
    key: 'support_whatsapp',
    group: 'Support contacts',
    type: 'text',
    label: 'Support WhatsApp',
    placeholder: '+2547…',
    help: 'Shown in Get help.',
  },
  {
    key: 'vat_registered',
    group: 'Tax',
    type: 'boolean',
    label: 'ZUVO is VAT-registered',
    help: 'On: receipts say ZUVO’s fees include VAT 16%, and the monthly company invoice shows ZUVO’s fees and the VAT inside them. Off: receipts say VAT is not charged.',
    caution:
      'Switch on only from the date KRA registers ZUVO for VAT (mandatory once taxable sales pass the threshold). Set ZUVO’s KRA PIN below too.',
  },
  {
    key: 'company_kra_pin',
    group: 'Tax',
    type: 'text',
    label: 'ZUVO’s KRA PIN',
    placeholder: 'P012345678Z',
    help: 'Printed on receipts, tax invoices (eTIMS) and the monthly company invoice.',
  },
  {
    key: 'support_phone',
    group: 'Support contacts',
    type: 'text',
    label: 'Support phone',
    placeholder: '+2547…',
    help: 'Shown in Get help.',
  },
  {
    key: 'support_email',
    group: 'Support contacts',
    type: 'text',
    label: 'Support email',
    placeholder: 'help@zuvo.example',
    help: 'Shown in Get help and on emails.',
  },
  {
    key: 'admin_digest_email',
    group: 'Staff alerts',
    type: 'boolean',
    label: 'To-do emails for staff',
    help: 'A few times a day, each staff member gets one email listing what’s waiting in their queues (ID checks, support, listings, disputes, payouts, money to resolve…) with how long the oldest has waited. Only sent when something is waiting; each person sees only the queues their role handles.',
  },
  {
    key: 'admin_digest_times',
    group: 'Staff alerts',
    type: 'text',
    label: 'To-do email times',
    placeholder: '08:00, 13:00, 18:00',
    help: 'Nairobi time, 24-hour, comma-separated (up to 6).',
  },
  {
    key: 'admin_texts',
    group: 'Staff alerts',
    type: 'boolean',
    label: 'Texts for staff',
    help: 'Urgent alerts (safety help pressed, disputes past their deadline…) by SMS, plus a one-line to-do summary at the email times. Sent to the ops alert phones, or the staff’s own phones if none are set.',
    caution: 'Each text costs money. Off: everything still goes by email.',
  },
] as const satisfies readonly PlatformSetting[]
export type PlatformSettingKey = (typeof PLATFORM_SETTINGS)[number]['key']

export const PLATFORM_SETTING_KEYS: readonly PlatformSettingKey[] = PLATFORM_SETTINGS.map(
  ({ key }) => key,
)
