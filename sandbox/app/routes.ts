import { Hono } from 'hono'

import { CARD_FEE_BPS } from '../payments/attempts'
import type { Sandbox } from '../sandbox'

/** What the app asks about itself. */
export const appRoutes = ({ world }: Sandbox) =>
  new Hono()
    .get('/app/version', (c) =>
      c.json({
        min_version: world.controls.minVersion,
        latest_version: world.controls.latestVersion,
      }),
    )
    .get('/app/config', (c) =>
      c.json({
        show_price_breakdown: true,
        wallet_payments: true,
        wallet: { apple: false, google: false },
        card: { fee_bps: CARD_FEE_BPS },
      }),
    )
