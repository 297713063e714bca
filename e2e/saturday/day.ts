import type { Page } from 'playwright-core'

import type { Role } from '@sandbox/people/seed'

import { seeTabs, signIn, type Journey } from '../journey'
import type { ServedSandbox } from '../sandbox'

/** A Saturday that ends a month. */
const DATE = '2027-07-31'

/** When the day goes on. Whatever happens at one hour is over before the next. */
const HOURS = ['08:00', '11:00', '15:00', '18:00', '20:30', '22:30'] as const
export type Hour = (typeof HOURS)[number]

export type Day = {
  sandbox: ServedSandbox
  /** Somebody's phone, on which they are signed in. They have one, wherever the day takes them. */
  phoneOf: (role: Role) => Promise<Page>
  /** A phone on which ZUVO has just been installed. */
  newPhone: () => Promise<Page>
  /** Moves everybody's clock on, to a time like "18:10" before the next hour. Never back. */
  waitUntil: (time: string) => Promise<void>
}

/**
 * What some of the people do at each hour. Those of several chapters do it at the same time, so that
 * each phone is in the hands of one chapter an hour.
 */
export type Chapter = Partial<Record<Hour, (day: Day) => Promise<void>>>

const momentOf = (time: string) => Date.parse(`${DATE}T${time}:00+03:00`)

/** What a phone runs to have its clock so far ahead. As text, since it gets no part of this file. */
const clockAhead = (aheadMs: number) => `
  globalThis.aheadMs = ${aheadMs}
  globalThis.RealDate ??= Date
  globalThis.Date = new Proxy(RealDate, {
    construct: (_, given) => new RealDate(...(given.length ? given : [Date.now()])),
    get: (_, key) => (key === 'now' ? () => RealDate.now() + aheadMs : RealDate[key]),
  })`

async function setClock(phone: Page, aheadMs: number) {
  const content = clockAhead(aheadMs)
  await phone.context().addInitScript({ content })
  await phone.evaluate(content)
}

/** Lives through the day with everybody in these chapters. */
export const liveThrough =
  (chapters: Chapter[]): Journey['run'] =>
  async ({ phone: first, openPhone, sandbox }) => {
    const phones = new Map<Role, Promise<Page>>()
    const all: Page[] = []
    let spare: Page | undefined = first
    let aheadMs = -Infinity

    const waitUntil = async (time: string) => {
      const next = momentOf(time) - Date.now()
      if (next < aheadMs) return
      aheadMs = next
      await sandbox.control('controls', { clockOffsetMs: aheadMs })
      for (const phone of all) await setClock(phone, aheadMs)
    }
    const newPhone = async () => {
      const ready = spare
      spare = undefined
      const phone = ready ?? (await openPhone())
      all.push(phone)
      await setClock(phone, aheadMs)
      await phone.reload()
      return phone
    }
    const takeOut = async (role: Role) => {
      const phone = await newPhone()
      await signIn(phone, role)
      // Teens have fewer than others.
      await seeTabs(phone, ['Explore', 'Bookings', 'Profile'])
      return phone
    }
    const phoneOf = (role: Role) => {
      const phone = phones.get(role) ?? takeOut(role)
      phones.set(role, phone)
      return phone
    }

    await sandbox.control('start-over', { clockOffsetMs: momentOf(HOURS[0]) - Date.now() })
    for (const hour of HOURS) {
      await waitUntil(hour)
      const day: Day = { sandbox, phoneOf, newPhone, waitUntil }
      await Promise.all(chapters.map((chapter) => chapter[hour]?.(day)))
    }
  }
