import { html } from 'hono/html'

import { DISPUTE_WINDOW_HOURS, LEGAL_VERSION } from '@/rules'

import { layout, logo } from './layout'

type Section = { title: string; text: string[] }

const since = new Date(LEGAL_VERSION).toLocaleDateString('en-GB', {
  dateStyle: 'long',
  timeZone: 'UTC',
})

const legalPage = (title: string, sections: Section[], other: { path: string; title: string }) =>
  layout({
    title: `${title} · ZUVO`,
    kind: 'legal',
    content: html`<main>
      ${logo}
      <h1>${title}</h1>
      <p class="note">In force since ${since}</p>
      ${sections.map(
        ({ title, text }) =>
          html`<h2>${title}</h2>
            ${text.map((paragraph) => html`<p>${paragraph}</p>`)}`,
      )}
      <h2>See also</h2>
      <p><a href="${other.path}">${other.title}</a></p>
    </main>`,
  })

export const terms = legalPage(
  'Terms of Service',
  [
    {
      title: 'What ZUVO does',
      text: [
        'ZUVO brings together people who offer places, vehicles, services and activities in Kenya with people who want to use them. Your agreement about a booking is with the host or provider. We run the app, hold the payment and help when something goes wrong.',
      ],
    },
    {
      title: 'Your account',
      text: [
        'One account for each person, with your real name and your own phone number. Keep your password and the codes we send you to yourself. We never ask for them.',
        'If you are under 18, a parent or guardian pays for your bookings, and some parts of the app stay closed.',
      ],
    },
    {
      title: 'Booking and paying',
      text: [
        'Before you pay you see the whole price, our fees and any deposit included. While you pay, the time is kept free for you for a few minutes. A booking stands once it is confirmed in the app.',
        'We hold your money until the booking is over and pay the host after that. Pay in the app only: what is paid outside it we can neither protect nor return.',
      ],
    },
    {
      title: 'Cancelling',
      text: [
        'Every listing shows how much you get back, and until when, before you pay and again before you cancel. If the host cancels, you get everything back.',
      ],
    },
    {
      title: 'Using what you booked',
      text: [
        'Arrive and leave on time, follow the house rules and return things as you found them. Staying longer than booked costs extra, at the rate shown with the booking. Damage can be taken from your deposit after both sides were heard.',
      ],
    },
    {
      title: 'When something goes wrong',
      text: [
        `Report it from the booking within ${DISPUTE_WINDOW_HOURS.standard} hours of its end, or ${DISPUTE_WINDOW_HOURS.venue} hours for venues, with photos if you can. The money stays with us until the matter is decided.`,
      ],
    },
    {
      title: 'Offering on ZUVO',
      text: [
        'Offer only what is yours to offer, describe it as it is and keep its calendar right. You are responsible for the permits, insurance and taxes that your offer needs.',
      ],
    },
    {
      title: 'Fair play',
      text: [
        'No fraud, no harassment, no fake reviews. We may limit or close accounts that harm others, and tell you why. You can object from Help in the app.',
      ],
    },
    {
      title: 'Changes and the law',
      text: [
        'When these terms change in a way that matters to you, the app asks for your agreement first. The law of Kenya applies, and the rights it gives you as a consumer stay untouched.',
      ],
    },
  ],
  { path: '/privacy', title: 'Privacy Policy' },
)

export const privacy = legalPage(
  'Privacy Policy',
  [
    {
      title: 'What we keep about you',
      text: [
        'What you give us: your name, phone number, e-mail address, photos, messages and reviews, and your ID or driving licence where a booking needs it.',
        'What comes from using ZUVO: your bookings and payments, how you keep to them, and which phone you use. We never see your M-Pesa PIN or your whole card number.',
      ],
    },
    {
      title: 'Where you are',
      text: [
        'With your permission the app uses your position to show what is near you and to check you in when you arrive. You can take the permission back in your phone’s settings and search by area instead.',
      ],
    },
    {
      title: 'What we use it for',
      text: [
        'To make your bookings work, to keep people and their money safe, to answer you when you need help and to make the app better. We send offers only if you said yes to them.',
      ],
    },
    {
      title: 'Who else sees it',
      text: [
        'Hosts and guests see each other’s name, photo and standing, and what they need to meet. Payment, message and identity-check companies get what their task takes and nothing more. Authorities get what the law obliges us to give. We don’t sell your data.',
      ],
    },
    {
      title: 'How long we keep it',
      text: [
        'As long as you have an account. After you close it we delete your data, except for payment records, which tax law makes us keep for some years, and what an open dispute needs.',
      ],
    },
    {
      title: 'Your rights',
      text: [
        'Under Kenya’s Data Protection Act you can see your data, correct it, take it with you or have it deleted. Write to us from Help in the app. If our answer doesn’t satisfy you, you can turn to the Office of the Data Protection Commissioner.',
      ],
    },
  ],
  { path: '/terms', title: 'Terms of Service' },
)
