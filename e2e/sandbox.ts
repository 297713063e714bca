import { spawn } from 'node:child_process'
import { createServer, type AddressInfo } from 'node:net'
import { setTimeout as wait } from 'node:timers/promises'

import type { Prompt, PromptAnswer, Sent } from '@sandbox/world'

const DAY_MS = 86_400_000
const TWO_IN_NAIROBI_MS = 11 * 3_600_000

const freePort = () =>
  new Promise<number>((resolve) => {
    const probe = createServer()
    probe.listen(0, () => {
      const { port } = probe.address() as AddressInfo
      probe.close(() => resolve(port))
    })
  })

export type ServedSandbox = Awaited<ReturnType<typeof openSandbox>>

/** The sandbox as a program of its own, and what a journey may ask of it. */
export async function openSandbox(file = 'sandbox/serve.ts') {
  const port = await freePort()
  const program = spawn(process.execPath, ['--import', 'tsx', file], {
    env: { ...process.env, SANDBOX_PORT: String(port) },
    stdio: ['ignore', 'ignore', 'inherit'],
  })
  process.once('exit', () => program.kill())
  const url = `http://localhost:${port}`
  while (!(await fetch(url).catch(() => null))) {
    if (program.exitCode !== null) throw new Error('The sandbox didn’t start.')
    await wait(100)
  }

  async function control(path: string, body: object = {}) {
    const reply = await fetch(`${url}/sandbox/${path}`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify(body),
    })
    if (!reply.ok) throw new Error(`/sandbox/${path}: ${reply.status} ${await reply.text()}`)
  }

  /** What was sent last to a phone number ("+254712345678") or an e-mail address, with this in it. */
  async function newestTo(recipient: string, part: 'code' | 'link'): Promise<string> {
    const sent = (await (await fetch(`${url}/sandbox/sent`)).json()) as Sent[]
    const [newest] = sent
      .filter((message) => message.to === recipient && message[part])
      .sort((a, b) => b.at - a.at)
    return newest?.[part] ?? Promise.reject(new Error(`No ${part} was sent to ${recipient}`))
  }

  const prompts = async () => (await (await fetch(`${url}/sandbox/prompts`)).json()) as Prompt[]

  return {
    port,
    control,
    /** For the server it is two in the afternoon then. Late in the evening much is shut. */
    makeItAfternoon: () =>
      control('controls', {
        clockOffsetMs: (TWO_IN_NAIROBI_MS - (Date.now() % DAY_MS) + DAY_MS) % DAY_MS,
      }),
    /** The M-Pesa prompts of all phones, oldest first. */
    prompts,
    codeFor: (recipient: string) => newestTo(recipient, 'code'),
    /** Where the link in the latest mail or SMS to somebody leads. */
    linkFor: async (recipient: string) => new URL(await newestTo(recipient, 'link'), url),
    /** What the payer does with the M-Pesa prompt that is on their phone: the latest, or on this one. */
    async answerPrompt(answer: PromptAnswer, on?: string) {
      const open = (await prompts()).findLast(
        ({ status, phone }) => status === 'open' && phone === (on ?? phone),
      )
      if (!open) throw new Error(`No M-Pesa prompt is open${on ? ` on ${on}` : ''}`)
      await control(`prompts/${open.id}`, { answer })
    },
    close: () => program.kill(),
  }
}
