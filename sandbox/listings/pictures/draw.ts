import type { ListingCategory } from '@/rules'

import { diceFor } from '../dice'
import type { PlaceRecord } from '../records'
import { anyLight, dayLight } from './light'
import { FRAMES, type Frame } from './paths'
import { oneHelicopter, onePlane } from './scenes/aircraft'
import {
  apartments,
  balcony,
  bedroom,
  cottage,
  familyHouse,
  kitchen,
  livingRoom,
} from './scenes/home'
import type { Scene } from './scenes/scene'
import { camera, makeup, salon, treatment } from './scenes/services'
import { changingRoom, clubhouse, court, gym, pitch, pool } from './scenes/sports'
import { carPark, oneCar, oneLorry, oneMotorbike, parkingBay, parkingGate } from './scenes/vehicles'
import {
  ballroom,
  conference,
  garden,
  gardenAgain,
  hall,
  marquee,
  restaurant,
  rooftop,
  unusual,
} from './scenes/venues'
import {
  boardroom,
  deskRows,
  lounge,
  meetingRoom,
  ownDesk,
  privateOffice,
  studio,
} from './scenes/work'
import { HEIGHT, WIDTH } from './stage'

/** What a place's photos show, the cover first; then from the start again, in another light. */
const GALLERY: Record<ListingCategory, readonly Scene[]> = {
  sports_pitch: [pitch, pitch, clubhouse, changingRoom],
  sports_court: [court, court, clubhouse],
  sports_pool: [pool, pool, changingRoom, clubhouse],
  sports_gym: [gym, changingRoom],
  car: [oneCar],
  motorbike: [oneMotorbike],
  van: [oneCar],
  truck: [oneLorry],
  parking_bay: [parkingBay, parkingGate],
  parking_compound: [carPark, parkingGate],
  workspace_hot_desk: [deskRows, lounge, meetingRoom, kitchen],
  workspace_dedicated_desk: [ownDesk, deskRows, lounge],
  workspace_office: [privateOffice, lounge, kitchen],
  workspace_meeting_room: [meetingRoom, lounge, balcony],
  workspace_boardroom: [boardroom, lounge, balcony],
  workspace_studio: [studio, lounge],
  venue_hall: [hall, clubhouse],
  venue_garden: [garden, gardenAgain, marquee],
  venue_rooftop: [rooftop, rooftop, restaurant],
  venue_restaurant: [restaurant, kitchen, garden],
  venue_conference: [conference, lounge, boardroom, restaurant],
  venue_hotel_ballroom: [ballroom, rooftop, restaurant],
  venue_church_hall: [hall, garden, kitchen],
  venue_marquee: [marquee, garden],
  venue_unique: [unusual, restaurant, garden],
  stays_apartment: [livingRoom, bedroom, kitchen, balcony, apartments],
  stays_studio: [bedroom, kitchen, balcony, apartments],
  stays_house: [familyHouse, livingRoom, bedroom, kitchen],
  stays_room: [bedroom, kitchen, balcony],
  stays_cottage: [cottage, bedroom, livingRoom, kitchen],
  services_hair: [salon, lounge],
  services_makeup: [makeup, lounge],
  services_photography: [camera, garden],
  services_chef: [kitchen, restaurant],
  services_massage: [treatment, lounge],
  services_training: [gym, pitch],
  services_spa: [treatment, pool, lounge],
  aircraft_plane: [onePlane],
  aircraft_helicopter: [oneHelicopter],
}

const GLOW =
  '<radialGradient id="glow"><stop offset="0" stop-color="#fff6d5" stop-opacity=".95"/>' +
  '<stop offset=".35" stop-color="#ffe6a0" stop-opacity=".4"/>' +
  '<stop offset="1" stop-color="#ffe6a0" stop-opacity="0"/></radialGradient>'

/** One of a place's photos as SVG, always the same for the same place and number. */
export function drawPhoto(
  { id, title, category }: PlaceRecord,
  index: number,
  frame: Frame,
): string {
  const scenes = GALLERY[category]
  return drawScene(scenes[index % scenes.length] ?? pitch, { id, title, index, frame })
}

type Photo = { id: string; title: string; index: number; frame: Frame }

/** A scene as a picture of one place or activity: its light and colours follow from the id. */
export function drawScene(scene: Scene, { id, title, index, frame }: Photo): string {
  const dice = diceFor(`${id} ${index}`)
  // Most people photograph their place by day, above all for the cover.
  const light = dice.chance(index === 0 ? 0.75 : 0.5) ? dayLight(dice) : anyLight(dice)
  const own = diceFor(id)
  const mirrored = own.chance(0.5) ? ` transform="matrix(-1 0 0 1 ${WIDTH} 0)"` : ''
  const drawing = scene({ title, own, dice, light })
  const { width, height } = FRAMES[frame]
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"` +
    ` viewBox="0 0 ${WIDTH} ${HEIGHT}" preserveAspectRatio="xMidYMid slice">` +
    `<defs>${GLOW}</defs><g${mirrored}>${drawing}</g></svg>`
  )
}
