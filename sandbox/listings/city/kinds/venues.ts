import { week, type Kind } from './kind'

const FACTS = [
  'Up to 150 guests seated.',
  'Chairs, tables and a stand-by generator are included.',
  'Bring your own caterer, or ask for ours.',
  'Music until ten; the neighbours sleep early.',
  'A bridal room with a mirror that tells the truth.',
  'Parking for sixty cars, with marshals.',
  'Washrooms for wheelchair users.',
  'The day before can be booked for setting up.',
]

const venue = (
  kind: Pick<Kind, 'titles' | 'about'> & { day: readonly [number, number] },
): Kind => ({
  count: 4,
  titles: kind.titles,
  about: kind.about,
  hours: [week([8, 22]), week([7, 23])],
  kes: { day: kind.day },
  facts: FACTS,
})

export const VENUES = {
  venue_hall: venue({
    titles: ['{street} Social Hall', '{word} Hall, {area}', '{area} Community Hall'],
    about: ['A plain, clean hall with a stage and good fans.'],
    day: [12_000, 40_000],
  }),
  venue_garden: {
    ...venue({
      titles: ['{word} Gardens, {area}', 'Kwa {person} Gardens', '{street} Wedding Garden'],
      about: [
        'A wide lawn under old jacaranda trees.',
        'Two terraces of grass and a small stream.',
      ],
      day: [25_000, 90_000],
    }),
    count: 7,
  },
  venue_rooftop: venue({
    titles: ['{street} Rooftop', '{word} Sky Terrace, {area}', 'Rooftop with a view, {area}'],
    about: ['The whole city at your feet, and wind-proof candles.'],
    day: [30_000, 95_000],
  }),
  venue_restaurant: venue({
    titles: ['{word} Kitchen, private hire', 'Kwa {person} Restaurant, {area}'],
    about: ['The whole restaurant for your party, cooks included.'],
    day: [35_000, 110_000],
  }),
  venue_conference: venue({
    titles: ['{area} Conference Centre', '{word} Conference Rooms, {street}'],
    about: ['Theatre seating, three screens and breakout rooms.'],
    day: [40_000, 140_000],
  }),
  venue_hotel_ballroom: venue({
    titles: ['{word} Ballroom, {area}', 'Ballroom on {street}'],
    about: ['Chandeliers, carpet and a floor for dancing.'],
    day: [80_000, 240_000],
  }),
  venue_church_hall: venue({
    titles: ['Church hall, {street}', '{area} Parish Hall'],
    about: ['A bright parish hall with a kitchen and two hundred chairs.'],
    day: [8000, 25_000],
  }),
  venue_marquee: venue({
    titles: ['White marquee, {area}', '{word} Marquee for 300'],
    about: ['A white tent with wooden floor and drapes, put up for you.'],
    day: [45_000, 120_000],
  }),
  venue_unique: venue({
    titles: [
      'Old railway coach, {area}',
      'Glasshouse among the trees, {area}',
      '{word} Art Barn',
      'Red barn with a stage, {area}',
    ],
    about: ['Not like any other place in Nairobi.'],
    day: [20_000, 85_000],
  }),
} satisfies Record<string, Kind>
