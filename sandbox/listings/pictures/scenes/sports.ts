import { fence, floodlight, sky, skyline, treeLine } from '../scenery'
import { createStage, type Stage } from '../stage'
import type { Scene } from './scene'

const LINE = '#f6f8f4'

/** The border of a field, and nothing inside it. */
function border(stage: Stage, width: number, depth: number, line: number, x = 0, z = 0) {
  for (const side of [-1, 1]) {
    stage.rug(x, z + (side * depth) / 2, width, line, LINE)
    stage.rug(x + (side * width) / 2, z, line, depth, LINE)
  }
}

function goal(stage: Stage, x: number, facing: 1 | -1) {
  const back = x - facing * 1.2
  for (const z of [-1.8, 1.8]) {
    stage.box({ x, z }, [0.12, 2, 0.12], '#ffffff')
    stage.pane(
      [
        [x, 0, z],
        [x, 2, z],
        [back, 0, z],
      ],
      '#ffffff',
      0.35,
    )
  }
  stage.box({ x, z: 0, y: 2 }, [0.12, 0.12, 3.7], '#ffffff')
  stage.pane(
    [
      [x, 2, -1.8],
      [x, 2, 1.8],
      [back, 0, 1.8],
      [back, 0, -1.8],
    ],
    '#ffffff',
    0.3,
  )
}

export const pitch: Scene = ({ dice, light }) => {
  const fromAbove = dice.chance(0.25)
  const stage = createStage(
    light,
    [dice.between(-16, 16), fromAbove ? 24 : dice.between(4, 9), fromAbove ? -24 : -22],
    [dice.between(-3, 3), 0, fromAbove ? 0 : 2],
    dice.between(720, 900),
  )
  const [light1, dark] = dice.pick([
    ['#57a34a', '#4a9440'],
    ['#4f9f58', '#438f4c'],
    ['#6aab45', '#5c9c3b'],
  ] as const)
  stage.rug(0, 900, 6000, 2000, '#93a86b')
  stage.rug(0, 0, 40, 26, dice.pick(['#3f7f42', '#a9654a', '#7b8f62']))
  for (let i = 0; i < 9; i++) stage.rug(-16 + i * 4, 0, 4, 22, i % 2 ? light1 : dark)
  border(stage, 35, 21, 0.14)
  stage.rug(0, 0, 0.14, 21, LINE)
  stage.ring(0, 0, 3, 0.14, LINE)
  for (const end of [-1, 1] as const) {
    border(stage, 5, 11, 0.14, end * 15)
    goal(stage, end * 17.5, end === 1 ? -1 : 1)
    for (const z of [-13, 13]) floodlight(stage, end * 19, z, 9)
  }
  fence(stage, 20, 13.2, 3.5)
  treeLine(stage, dice, 18, 60)
  skyline(stage, dice)
  return sky(light, stage.horizon, dice) + stage.draw()
}
