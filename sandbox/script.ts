import { eatSlot, HOUR_MS } from '@/rules'

/*
 * How what people say is written down, one line each:
 *
 *     naomi_hikes: Who’s walking on Saturday? [activity ngong-hike]
 *       > asha_w: Me!
 *       >> naomi_hikes: Bring a jumper.
 *       " kevo_m: Some people are born tired.
 *       ^ asha_w linet_n
 *
 * Asha answers, Naomi answers her, Kevin speaks about the post, and two pass it on.
 */

/** Nobody says anything in the middle of the night: what would fall there was said before it. */
export const whenAwake = (at: number) => (eatSlot(at).hour < 6 ? at - 6 * HOUR_MS : at)

const LINE = /^\s*(?:(>+|"|\^) )?(?:(\w+): )?(.+?)(?: \[(\w+) (.+)\])?$/

export type ScriptLine = {
  /** How it belongs to what stands above it; empty: it stands for itself. */
  mark: string
  handle: string
  text: string
  /** What comes with it, by kind and name. */
  extra: { kind: string; name: string } | null
}

export const linesOf = (script: string): ScriptLine[] =>
  script
    .trim()
    .split('\n')
    .map((line) => {
      const [, mark = '', handle = '', text, kind, name] = LINE.exec(line) ?? []
      if (!text || (handle === '') !== (mark === '^')) throw new Error(`who says this? ${line}`)
      return { mark, handle, text, extra: kind && name ? { kind, name } : null }
    })
