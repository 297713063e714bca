import { SUPPORT_TOPICS } from '@/rules'

import { ARTICLES, findArticles } from './articles'

test('every topic has answers, each of them whole', () => {
  expect(new Set(ARTICLES.map(({ topic }) => topic))).toEqual(new Set(SUPPORT_TOPICS))
  expect(ARTICLES.length).toBeGreaterThanOrEqual(40)
  for (const { question, answer } of ARTICLES) {
    expect(question.length).toBeGreaterThan(10)
    expect(answer).toMatch(/^\S.*[.)]$/)
    expect(answer).not.toMatch(/undefined|NaN/)
  }
})

/** What people type with one thumb, and the answer that they need. */
test.each([
  ['gate', 'How do I check in at the gate?'],
  ['qr', 'How do I check in at the gate?'],
  ['late', 'I’m running late. Is my booking lost?'],
  ['locked', 'The place is locked, or nobody is there'],
  ['refund', 'Where does my refund go?'],
  ['deposit', 'When do I get my deposit back?'],
  ['withdraw', 'How do I withdraw money from my wallet?'],
  ['password', 'I forgot my password'],
  ['prompt', 'I paid, but there was no M-Pesa prompt on my phone. What now?'],
  ['cancel', 'How do I cancel a booking?'],
  ['receipt', 'Where do I get a receipt for my company?'],
  ['ticket', 'Where is my ticket?'],
  ['scam', 'Somebody wants me to pay outside ZUVO. Is it a scam?'],
  ['unsafe', 'I don’t feel safe. What should I do?'],
  ['promo', 'Where do I enter a promo code?'],
])('“%s” is answered first by “%s”', (query, question) => {
  expect(findArticles(query)[0]?.question).toBe(question)
})
