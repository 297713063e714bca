import type { TestSandbox } from '../sandboxConnection'

type Hub = TestSandbox['hub']
type Line = {
  open: () => ReturnType<Hub['connect']>
  connection: ReturnType<Hub['connect']>
  deliver: Parameters<Hub['connect']>[2]
}

/** The live channels of the app that runs now, which can go down. */
export function channelsTo({ hub }: TestSandbox) {
  const lines = new Set<Line>()
  let isLive = true

  const connect: Hub['connect'] = (channel, token, deliver) => {
    const hear = (event: string, payload?: unknown) => {
      if (isLive) deliver(event, payload)
    }
    const open = () => hub.connect(channel, token, hear)
    const line: Line = { open, deliver, connection: isLive ? open() : null }
    lines.add(line)
    return line.connection
  }

  return {
    hub: { ...hub, connect },
    isLive: () => isLive,
    setLive: (on: boolean) => {
      if (on === isLive) return
      isLive = on
      for (const line of lines) {
        if (on) line.connection ??= line.open()
        line.deliver(on ? 'connect' : 'disconnect')
      }
    },
    hangUp: () => {
      for (const { connection } of lines) connection?.close()
      lines.clear()
    },
  }
}
