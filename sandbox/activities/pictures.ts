import type { ActivityType } from '@/rules'

import { drawScene } from '../listings/pictures/draw'
import type { Frame } from '../listings/pictures/paths'
import { concert, easels, mats } from '../listings/pictures/scenes/gatherings'
import { kitchen } from '../listings/pictures/scenes/home'
import { camp, crag, hillPath, lake, riders, runners } from '../listings/pictures/scenes/outdoors'
import type { Scene } from '../listings/pictures/scenes/scene'
import { gym, pitch, pool } from '../listings/pictures/scenes/sports'
import {
  conference,
  garden,
  hall,
  marquee,
  restaurant,
  rooftop,
} from '../listings/pictures/scenes/venues'
import { lounge, meetingRoom, studio } from '../listings/pictures/scenes/work'
import type { StoredActivity } from './records'

/** What an activity's photos show, the cover first. */
const GALLERY: Record<ActivityType, readonly Scene[]> = {
  hike: [hillPath, hillPath, camp],
  run: [runners, runners],
  camping: [camp, hillPath, lake],
  cycling: [riders, runners],
  road_trip: [riders, lake, camp],
  climbing: [crag, hillPath],
  water: [lake, camp],
  other: [hillPath, garden],
  concert: [concert, concert, rooftop],
  party: [rooftop, concert, restaurant],
  festival: [marquee, concert, garden],
  comedy: [hall, restaurant],
  conference: [conference, lounge],
  workshop: [meetingRoom, lounge],
  fundraiser: [garden, marquee],
  church: [hall, garden],
  sports_event: [pitch, runners],
  exhibition: [easels, lounge],
  other_event: [garden, marquee],
  fitness: [gym, mats],
  yoga: [mats, garden],
  pilates: [mats, gym],
  dance: [mats, hall],
  swimming: [pool, pool],
  martial_arts: [mats, gym],
  boxing: [gym, mats],
  spin: [gym, riders],
  kids: [garden, easels],
  art: [easels, lounge],
  cooking: [kitchen, restaurant],
  music: [studio, concert],
  other_class: [meetingRoom, lounge],
}

/** One of an activity's photos as SVG, always the same for the same activity and number. */
export function drawActivity({ id, title, type }: StoredActivity, index: number, frame: Frame) {
  const scenes = GALLERY[type as ActivityType] ?? GALLERY.other
  return drawScene(scenes[index % scenes.length] ?? hillPath, { id, title, index, frame })
}
