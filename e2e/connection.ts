import type { Page, Route, WebSocketRoute } from 'playwright-core'

/** Where the build looks for its server. The app's own files come from another address. */
const SERVER = 'http://localhost:4010'

const drop = (route: Route) => route.abort('internetdisconnected')

/**
 * One phone's line to the server, to be cut and mended while everybody else's holds. To be taken
 * before anybody signs in: a live channel that is open by then can't be cut any more.
 */
export async function lineOf(phone: Page, sandbox: { port: number }) {
  const channels = new Set<WebSocketRoute>()
  let isCut = false
  await phone.routeWebSocket(/^ws:\/\/localhost:4010\//, (channel) => {
    if (isCut) return void channel.close()
    channels.add(channel)
    channel.connectToServer()
  })

  const cut = async () => {
    isCut = true
    await phone.route(`${SERVER}/**`, drop)
    await Promise.all([...channels].map((channel) => channel.close()))
    channels.clear()
  }

  return {
    cut,
    mend: async () => {
      isCut = false
      await phone.unroute(`${SERVER}/**`, drop)
    },
    /** Cuts the line between the next call of this path and its answer: the server has heard it. */
    cutDuring: (path: string) =>
      phone.route(
        `${SERVER}/**${path}`,
        async (route) => {
          // Sent from here, where the server isn't found by the name that the build has for it.
          const url = route.request().url().replace(SERVER, `http://localhost:${sandbox.port}`)
          await route.fetch({ url })
          await cut()
          await drop(route)
        },
        { times: 1 },
      ),
  }
}
