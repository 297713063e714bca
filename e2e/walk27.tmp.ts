import { openChromium } from './chromium'
import { signIn } from './journey'
import { encodeQr } from '@/rules'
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
  const call = async (token: string, method: string, path: string, body?: object) => {
    const r = await fetch(S + '/v1' + path, { method, headers: { 'content-type': 'application/json', authorization: 'Bearer ' + token }, body: body && JSON.stringify(body) })
    const t = await r.text()
    if (!r.ok) throw new Error(path + ' ' + t)
    return t ? JSON.parse(t) : null
  }
  const tokenOf = async (page: any) => {
    let token = ''
    page.on('request', (r: any) => { token = r.headers().authorization?.replace('Bearer ', '') ?? token })
    await page.reload(); await page.waitForTimeout(3000)
    return token
  }
  await post('/sandbox/start-over')
  const asha = await phone('renter')
  const at = await tokenOf(asha)
  const list: any = await call(at, 'GET', '/listings/nearby?lat=-1.2676&lng=36.8108&radius_km=20&category=car')
  const cars = (list.items ?? list.listings ?? list).filter((l: any) => l.category === 'car')
  console.log(cars.length)
  const start = new Date(Date.now() + 26 * 3600_000); start.setUTCMinutes(0, 0, 0); start.setUTCHours(7)
  let booking: any
  for (const car of cars) {
    try {
      booking = await call(at, 'POST', '/bookings', { listing_id: car.id, start: start.toISOString(), end: new Date(+start + 24 * 3600_000).toISOString() }); break
    } catch (e) { console.log(String(e).slice(0, 100)) }
  }
  await call(at, 'POST', `/payments/bookings/${booking.id}/initiate`, {})
  await asha.waitForTimeout(6000)
  await post(`/sandbox/bookings/${booking.id}/jump`, { to: 'start' })
  const qr = await call(at, 'GET', `/qr/booking/${booking.id}`)
  await asha.goto(`${APP}/booking/${booking.id}`)
  await asha.getByText('Show this at the gate').waitFor()
  const { lat, lng } = JSON.parse(await post(`/sandbox/bookings/${booking.id}/arrive`))
  await asha.getByText(/check in with GPS/).click()
  await asha.getByText('● SESSION ACTIVE').waitFor()
  await shot(asha, '20-car')
  await post(`/sandbox/bookings/${booking.id}/move`, { minutes: -(24 * 60 + 50) })
  await asha.getByText(/LATE RETURN/).waitFor()
  await shot(asha, '21-late')
  await asha.getByRole('button', { name: /^End now/ }).click()
  await shot(asha, '22-late-ask')
  await asha.getByRole('button', { name: 'End session' }).last().click()
  await asha.getByText('✓ Session complete').waitFor()
  await shot(asha, '23-late-over')

  // The whole gate: Asha's code, Brian's scanner.
  const id = seededBookingId('confirmed')
  await asha.goto(`${APP}/booking/${id}`)
  await asha.getByText('Show this at the gate').waitFor()
  const key = await call(at, 'GET', `/qr/booking/${id}`)
  const code = () => encodeQr(key.payload, key.secret_hex, Date.now())
  const brian = await phone('owner')
  const scan = async (name: string) => {
    await brian.goto(`${APP}/owner/scan`)
    await brian.getByLabel('Paste a code').fill(code())
    await brian.waitForTimeout(1500)
    await brian.getByRole('button', { name: 'Scan', exact: true }).click()
    await brian.getByText('Tap to scan again').waitFor()
    await shot(brian, name)
    console.log(name, (await brian.locator('body').innerText()).replace(/\n+/g, ' | ').slice(-200))
  }
  await scan('30-early')
  await post(`/sandbox/bookings/${id}/jump`, { to: 'start' })
  await post('/sandbox/position', { lat: -4.0435, lng: 39.6682 })
  await scan('31-far')
  await post(`/sandbox/bookings/${id}/arrive`)
  await post(`/sandbox/bookings/${id}/jump`, { to: 'unpaid' })
  await scan('32-unpaid')
  await post('/sandbox/start-over')
  await post(`/sandbox/bookings/${id}/jump`, { to: 'start' })
  await post(`/sandbox/bookings/${id}/arrive`)
  Object.assign(key, await call(at, 'GET', `/qr/booking/${id}`))
  await scan('33-in')
  await scan('34-again')
  const bt = await phone('latecomer')
  await bt.goto(`${APP}/owner/scan`)
  await bt.getByLabel('Paste a code').fill(code())
  await bt.getByRole('button', { name: 'Scan', exact: true }).click()
  await bt.getByText('Tap to scan again').waitFor()
  await shot(bt, '35-not-yours')

  await brian.goto(`${APP}/booking/${seededBookingId('overtime')}`)
  await brian.getByText('✓ Session complete').waitFor()
  await shot(brian, '36-owner-owed')
} catch (e) {
  console.log(String(e).slice(0, 800))
  for (const c of browser.contexts()) for (const p of c.pages()) await p.screenshot({ path: `${OUT}/zz-${c.pages().indexOf(p)}-${browser.contexts().indexOf(c)}.png` })
} finally {
  await browser.close()
}
}
void main()
