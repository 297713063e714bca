import type { Dice } from '../dice'

/** A time of day and its weather: what it does to every colour. */
export type Light = {
  sky: readonly [top: string, bottom: string]
  /** Everything leans towards this colour, by this share. */
  tint: string
  strength: number
  lampsOn: boolean
}

export const LIGHTS = {
  morning: { sky: ['#8cc4ea', '#fdeed2'], tint: '#ffdca8', strength: 0.12, lampsOn: false },
  noon: { sky: ['#4c9fe0', '#d4ecf8'], tint: '#ffffff', strength: 0.03, lampsOn: false },
  overcast: { sky: ['#a9bac6', '#e8edf0'], tint: '#8fa0ac', strength: 0.16, lampsOn: false },
  golden: { sky: ['#6fa9d6', '#ffcf8f'], tint: '#ff9a3d', strength: 0.15, lampsOn: false },
  dusk: { sky: ['#2b2f66', '#f28e62'], tint: '#2c2458', strength: 0.36, lampsOn: true },
  night: { sky: ['#080f2b', '#27396f'], tint: '#0a1233', strength: 0.5, lampsOn: true },
} as const satisfies Record<string, Light>

export const anyLight = (dice: Dice): Light =>
  LIGHTS[dice.pick(Object.keys(LIGHTS) as (keyof typeof LIGHTS)[])]

export const dayLight = (dice: Dice): Light =>
  LIGHTS[dice.pick(['morning', 'noon', 'golden', 'overcast'] as const)]
