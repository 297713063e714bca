import { openChromium } from './chromium'
import { signIn } from './journey'
import { seededBookingId } from '../sandbox/seeds/bookings'

const APP = 'http://localhost:8097'
const S = 'http://localhost:4027'
const OUT = '/tmp/zuvo/pics27'
const post = (path: string, body: object = {}) =>
  fetch(S + path, { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify(body) }).then((r) => r.text())

async function main() {
const browser = await openChromium()
const only = process.argv[2] ?? ''
async function phone(role: any) {
  const context = await browser.newContext({ viewport: { width: 412, height: 892 }, deviceScaleFactor: 1.5 })
  const page = await context.newPage()
  page.setDefaultTimeout(60_000)
  page.on('console', (m) => m.type() === 'error' && console.log(role, m.text().slice(0, 300)))
  page.on('pageerror', (e) => console.log(role, 'PAGEERROR', e.message.slice(0, 300)))
  await page.goto(APP)
  await signIn(page, role)
  await page.getByRole('tab', { name: 'Profile' }).waitFor()
  return page
}
const shot = async (page: any, name: string, full = false) => {
  await page.waitForTimeout(700)
  await page.screenshot({ path: `${OUT}/${name}.png` })
}
try {
  await post('/sandbox/start-over')
  const asha = await phone('renter')
  const active = seededBookingId('active')
  await asha.goto(`${APP}/booking/${active}`)
  await asha.getByText('● SESSION ACTIVE').waitFor()
  await shot(asha, '01-active')
  await post('/sandbox/controls', { promptsWait: true })
  await asha.getByRole('button', { name: /^\+30 min/ }).click()
  await shot(asha, '02-ask')
  await asha.getByRole('button', { name: 'Pay with M-Pesa' }).click()
  await asha.getByText(/enter your M-Pesa PIN/).waitFor()
  await shot(asha, '03-waiting')
  const prompts: any[] = await (await fetch(`${S}/sandbox/prompts`)).json()
  await post(`/sandbox/prompts/${prompts.at(-1).id}`, { answer: 'wrong_pin' })
  await asha.getByText(/Wrong M-Pesa PIN/).waitFor()
  await shot(asha, '04-wrong-pin')
  await post('/sandbox/controls', { promptsWait: false })
  await asha.getByRole('button', { name: /^\+30 min/ }).click()
  await asha.waitForTimeout(900)
  await asha.getByRole('button', { name: 'Pay with M-Pesa' }).click()
  await asha.getByText('● SESSION EXTENDED').waitFor()
  await shot(asha, '05-extended')
  await post(`/sandbox/bookings/${active}/jump`, { to: 'over' })
  await asha.getByText(/PAID TIME UP/).waitFor()
  await shot(asha, '06-time-up')
  await asha.getByRole('button', { name: 'End session' }).click()
  await shot(asha, '07-end')
  await asha.getByRole('button', { name: 'End session' }).last().click()
  await asha.getByText('✓ Session complete').waitFor()
  await shot(asha, '08-complete')

  const kevin = await phone('latecomer')
  await kevin.goto(`${APP}/booking/${seededBookingId('overtime')}`)
  await kevin.getByText('✓ Session complete').waitFor()
  await shot(kevin, '09-owed')
  await kevin.getByRole('button', { name: /^Pay KES/ }).click()
  await shot(kevin, '10-owed-waiting')

  const brian = await phone('owner')
  await brian.getByRole('tab', { name: 'Profile' }).click()
  await brian.getByText('Scan a booking QR').waitFor()
  await shot(brian, '11-me')
  await brian.getByText('Scan a booking QR').click()
  await brian.getByLabel('Paste a code').waitFor()
  await shot(brian, '12-scan')
  await brian.getByLabel('Paste a code').fill('https://example.com')
  await brian.getByRole('button', { name: 'Scan', exact: true }).click()
  await brian.getByText('NOT ADMITTED').waitFor()
  await shot(brian, '13-refused')
  await brian.getByText('Tap to scan again').click()
  await shot(brian, '14-again')
} catch (e) {
  console.log(String(e).slice(0, 800))
  for (const c of browser.contexts()) for (const p of c.pages()) await p.screenshot({ path: `${OUT}/zz-${c.pages().indexOf(p)}-${browser.contexts().indexOf(c)}.png` })
} finally {
  await browser.close()
}
}
void main()
