/*
 * Serves the sandbox's home page, the card page of a given id and the assets that pages load. The
 * two pages are drawn from the world at each request, which lets page.js fetch the same address
 * again to see what changed.
 */
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { Hono } from 'hono'

import { cardPage } from '../payments/cardPage'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { home } from './home'

/**
 * The name in a request is only a key here and never becomes part of a file path; an unknown one
 * is refused with 404.
 */
const ASSETS = new Map([
  ['page.css', { file: '../page/page.css', type: 'text/css' }],
  ['page.js', { file: '../page/page.js', type: 'text/javascript' }],
  ['icon.png', { file: '../../assets/icon.png', type: 'image/png' }],
  ['heading.ttf', font('sora/700Bold/Sora_700Bold.ttf')],
  ['text.ttf', font('plus-jakarta-sans/400Regular/PlusJakartaSans_400Regular.ttf')],
  ['bold.ttf', font('plus-jakarta-sans/700Bold/PlusJakartaSans_700Bold.ttf')],
])

/**
 * Has to stay a function declaration: ASSETS calls it above this line while the module loads.
 */
function font(file: string) {
  return { file: `../../node_modules/@expo-google-fonts/${file}`, type: 'font/ttf' }
}

/** What people look at in a browser. */
export const pageRoutes = ({ world, cards }: Sandbox) =>
  new Hono()
    .get('/', (c) => c.html(home(world, cards)))
    .get('/sandbox/card/:id', (c) =>
      c.html(cardPage(world.cardPages.get(c.req.param('id')) ?? refuse(404, 'NOT_FOUND'))),
    )
    .get('/sandbox/assets/:name', async (c) => {
      const { file, type } = ASSETS.get(c.req.param('name')) ?? refuse(404, 'NOT_FOUND')
      return c.body(await readFile(join(__dirname, file)), 200, { 'Content-Type': type })
    })
