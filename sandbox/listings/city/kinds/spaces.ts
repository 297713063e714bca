import { QUIET_MORNINGS, week, type Kind } from './kind'

const OFFICE_HOURS = [week([8, 18], null), week([7, 20], [8, 16], null), week([7, 21])]

const OFFICE_FACTS = [
  'Fibre internet with a second line, and power that stays on.',
  'Tea, coffee and drinking water are included.',
  'Printing at KES 10 a page.',
  'A phone booth for calls.',
  'Safe parking in the basement.',
  'Step-free from the street, with a lift.',
  'Matatu stage two minutes away.',
]

export const SPACES = {
  parking_bay: {
    count: 18,
    titles: [
      'Parking bay, {street}',
      'Covered bay near {street}',
      'Kwa {person} parking, {area}',
      '{area} driveway space',
    ],
    hours: [null, null, week([6, 22])],
    kes: { hour: [50, 150], day: [300, 800], month: [6000, 14_000] },
    capacity: [1, 1, 1, 2, 4],
    about: ['A marked bay behind a gate.', 'Room for one car, also a wide one.'],
    facts: [
      'A guard is there day and night.',
      'Lit at night.',
      'Height limit 2.1 metres.',
      'Tell the guard your number plate.',
    ],
  },
  parking_compound: {
    count: 14,
    titles: ['{street} Car Park', '{area} Secure Parking', '{word} Parking, {street}'],
    hours: [null, week([6, 23]), week([6, 22], [7, 22], [8, 20])],
    kes: { hour: [50, 120], day: [250, 600], month: [5000, 11_000] },
    capacity: [12, 20, 35, 60],
    about: ['A walled compound with an attendant.', 'Levelled murram, wide bays, one way in.'],
    facts: [
      'Cameras at the gate.',
      'Car wash on site, KES 400.',
      'Lorries by arrangement.',
      'Five minutes on foot to the shops.',
    ],
  },
  workspace_hot_desk: {
    count: 14,
    titles: [
      '{word} Desks, {area}',
      '{street} Shared Desks',
      'Kwa {person} Desks',
      '{area} Work Café',
    ],
    hours: OFFICE_HOURS,
    kes: { hour: [150, 400], day: [900, 2400], month: [12_000, 24_000] },
    capacity: [8, 16, 24, 40],
    about: ['Pick any free desk, plug in and start.', 'A bright room where people do work.'],
    facts: OFFICE_FACTS,
    priceRules: [[QUIET_MORNINGS]],
  },
  workspace_dedicated_desk: {
    count: 7,
    titles: ['Own desk, {street}', '{word} Dedicated Desks', 'Desk with a view, {area}'],
    hours: OFFICE_HOURS,
    kes: { day: [1500, 3000], month: [18_000, 34_000] },
    capacity: [4, 6, 10],
    about: ['Your own desk with a drawer that locks.', 'Leave your screen: it’s there tomorrow.'],
    facts: OFFICE_FACTS,
  },
  workspace_office: {
    count: 8,
    titles: ['Office for four, {street}', '{word} House, private office', 'Corner office, {area}'],
    hours: OFFICE_HOURS,
    kes: { hour: [800, 1800], day: [4500, 9500], month: [45_000, 120_000] },
    capacity: [1, 1, 3],
    about: ['A furnished office with a door that shuts.', 'Four desks, a sofa and a whiteboard.'],
    facts: OFFICE_FACTS,
  },
  workspace_meeting_room: {
    count: 14,
    titles: ['{word} Meeting Room, {area}', 'Meeting room, {street}', 'Room for eight, {street}'],
    hours: OFFICE_HOURS,
    kes: { hour: [800, 2400], day: [6000, 14_000] },
    capacity: [1, 1, 2],
    about: ['Eight chairs, a big screen and no echo.', 'A quiet room on the garden side.'],
    facts: OFFICE_FACTS,
    priceRules: [[QUIET_MORNINGS]],
  },
  workspace_boardroom: {
    count: 7,
    titles: [
      '{street} Boardroom',
      '{word} Boardroom, {area}',
      'Boardroom on the ninth floor, {area}',
    ],
    hours: OFFICE_HOURS,
    kes: { hour: [1800, 4500], day: [12_000, 28_000] },
    about: ['A long table for fourteen, with video calls that work.', 'Made for serious talk.'],
    facts: OFFICE_FACTS,
  },
  workspace_studio: {
    count: 8,
    titles: [
      '{word} Photo Studio',
      '{street} Recording Studio',
      'Podcast room, {area}',
      '{area} Dance Studio',
    ],
    hours: [week([8, 22]), week([9, 21], [9, 21], [12, 20])],
    kes: { hour: [1000, 3200], day: [7000, 18_000] },
    about: [
      'Treated walls, good light and a patient engineer.',
      'High ceiling and a wooden floor.',
    ],
    facts: ['Lights and stands included.', 'Backdrops in four colours.', ...OFFICE_FACTS.slice(4)],
  },
} satisfies Record<string, Kind>
