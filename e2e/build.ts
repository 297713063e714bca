import { spawnSync } from 'node:child_process'
import type { AddressInfo } from 'node:net'
import { serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'

/** A build has nobody's own settings in it: it calls the sandbox at its usual address. */
const withoutSettings = () =>
  Object.fromEntries(
    Object.entries(process.env).filter(([name]) => !name.startsWith('EXPO_PUBLIC_')),
  )

/** Builds an Expo project into `directory`. Throws with the bundler's own words when it can't. */
export function exportApp(platform: 'web' | 'android', directory: string, project = '.') {
  const { status, stdout, stderr } = spawnSync(
    process.execPath,
    [
      'node_modules/expo/bin/cli',
      'export',
      ...['--platform', platform],
      ...['--output-dir', directory],
      // As in a release: what only helps to read crashes goes into a file of its own.
      ...(platform === 'android' ? ['--source-maps'] : []),
    ],
    {
      cwd: project,
      env: {
        ...withoutSettings(),
        NODE_ENV: 'production',
        EXPO_NO_DOTENV: '1',
        EXPO_OFFLINE: '1',
        EXPO_NO_TELEMETRY: '1',
      },
      encoding: 'utf8',
    },
  )
  if (status !== 0) throw new Error(`The ${platform} build failed:\n${stdout}\n${stderr}`)
}

/** Serves a browser build as a web host does: what is no file is an address of the app. */
export async function openSite(directory: string) {
  const site = new Hono()
    .use(serveStatic({ root: directory }))
    .get('*', serveStatic({ root: directory, path: 'index.html' }))
  const server = await new Promise<ReturnType<typeof serve>>((resolve) => {
    const opened = serve({ fetch: site.fetch, port: 0 }, () => resolve(opened))
  })
  const { port } = server.address() as AddressInfo
  return { url: `http://localhost:${port}`, close: () => server.close() }
}
