import { drawScene } from '../listings/pictures/draw'
import type { Frame } from '../listings/pictures/paths'
import { oneHelicopter, onePlane } from '../listings/pictures/scenes/aircraft'
import { concert } from '../listings/pictures/scenes/gatherings'
import {
  apartments,
  balcony,
  bedroom,
  cottage,
  kitchen,
  livingRoom,
} from '../listings/pictures/scenes/home'
import { camp, hillPath, lake, riders, runners } from '../listings/pictures/scenes/outdoors'
import type { Scene } from '../listings/pictures/scenes/scene'
import { camera } from '../listings/pictures/scenes/services'
import {
  changingRoom,
  clubhouse,
  court,
  gym,
  pitch,
  pool,
} from '../listings/pictures/scenes/sports'
import { carPark, oneCar, oneLorry, oneMotorbike } from '../listings/pictures/scenes/vehicles'
import { garden, hall, marquee, restaurant, rooftop } from '../listings/pictures/scenes/venues'
import { deskRows, lounge, meetingRoom, ownDesk, studio } from '../listings/pictures/scenes/work'
import type { StoredPost } from './posts'

/** What photos on the wall can show, by the name that stands in their address. */
const SCENES = new Map<string, Scene>(
  Object.entries({
    oneHelicopter,
    onePlane,
    concert,
    apartments,
    balcony,
    bedroom,
    cottage,
    kitchen,
    livingRoom,
    camp,
    hillPath,
    lake,
    riders,
    runners,
    camera,
    changingRoom,
    clubhouse,
    court,
    gym,
    pitch,
    pool,
    carPark,
    oneCar,
    oneLorry,
    oneMotorbike,
    garden,
    hall,
    marquee,
    restaurant,
    rooftop,
    deskRows,
    lounge,
    meetingRoom,
    ownDesk,
    studio,
  }),
)

/** A photo on the wall as SVG, always the same for the same post, whose words say more of it. */
export function drawPosted(
  sceneName: string,
  { id, content: title }: Pick<StoredPost, 'id' | 'content'>,
  frame: Frame,
): string | null {
  const scene = SCENES.get(sceneName)
  return scene ? drawScene(scene, { id, title, index: 0, frame }) : null
}
