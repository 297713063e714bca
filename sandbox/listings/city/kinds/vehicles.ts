import { week, type Kind } from './kind'

const CAR_FACTS = [
  'Comes with a full tank; bring it back the same.',
  'Comprehensive insurance, 200 km a day included.',
  'Reverse camera and a proper spare wheel.',
  'Child seat on request.',
  'No smoking, and no beach sand please.',
  'Serviced every 5,000 km; the book is in the car.',
]

const OPEN_DAILY = [week([7, 20]), week([6, 22]), week([8, 19], [9, 17], [9, 17]), null]

export const VEHICLES = {
  car: {
    count: 30,
    titles: [
      '{colour} saloon, automatic',
      '{colour} saloon, {area}',
      '{colour} Toyota Fielder, station wagon',
      '{colour} hatchback, light on fuel',
      '{colour} 4×4 for upcountry',
      '{colour} 4×4, {area}',
      '{colour} double-cab pickup',
      '{colour} seven-seater',
    ],
    hours: OPEN_DAILY,
    kes: { hour: [400, 900], day: [3000, 11_000] },
    about: [
      'Clean, recently serviced and easy to drive.',
      'A comfortable car for town and for the long road home.',
      'High enough for murram, small enough for a mall’s car park.',
    ],
    facts: CAR_FACTS,
    more: (dice) => ({
      depositRequired: dice.chance(0.7),
      ...(dice.chance(0.4) && { pricePerHour: null }),
    }),
  },
  motorbike: {
    count: 8,
    titles: ['{colour} motorbike with top box', '{colour} scooter, {area}', '{colour} 150 cc bike'],
    hours: OPEN_DAILY,
    kes: { hour: [150, 350], day: [1200, 2600] },
    about: ['Starts at the first push and sips fuel.', 'Made for traffic on Waiyaki Way.'],
    facts: [
      'Two helmets and a reflector jacket included.',
      'Rain suit in the box.',
      ...CAR_FACTS.slice(1, 2),
    ],
  },
  van: {
    count: 8,
    titles: ['{colour} fourteen-seater van', '{colour} moving van, {area}', '{colour} panel van'],
    hours: OPEN_DAILY,
    kes: { day: [6500, 13_000] },
    about: ['Room for a whole team and its bags.', 'Moves a bedsitter in one trip.'],
    facts: ['Roof carrier and straps included.', 'A driver can come along for KES 2,000 a day.'],
  },
  truck: {
    count: 6,
    titles: ['{colour} three-tonne lorry', '{colour} flatbed truck, {area}', '{colour} tipper'],
    hours: [week([6, 20]), week([7, 18], [7, 15], null)],
    kes: { day: [12_000, 26_000] },
    about: ['A strong lorry for sand, steel or a whole house.', 'Carries what a pickup can’t.'],
    facts: ['Tarpaulin and ropes on board.', 'Not for use in the CBD before eight in the evening.'],
  },
  aircraft_plane: {
    count: 4,
    titles: [
      '{word} Plane Charter',
      'Single-engine plane to the Mara',
      'Twin-engine plane, nine seats',
    ],
    areas: ['Wilson'],
    hours: [week([6, 18])],
    kes: { hour: [70_000, 180_000] },
    capacity: [3, 5, 9],
    about: ['From the apron to the Mara in forty-five minutes.', 'Lands on short grass strips.'],
    facts: ['15 kg of soft luggage each.', 'Coffee on board.', 'Daylight flights only.'],
  },
  aircraft_helicopter: {
    count: 3,
    titles: ['{word} Helicopter Charter', 'Helicopter over Mount Kenya', 'Helicopter for weddings'],
    areas: ['Wilson'],
    hours: [week([6, 18])],
    kes: { hour: [160_000, 290_000] },
    capacity: [3, 4, 6],
    about: [
      'Lands in a garden, if the garden is big enough.',
      'Over the city before the traffic wakes.',
    ],
    facts: ['Doors off for photographers on request.', 'Daylight flights only.'],
    more: (dice) => (dice.chance(0.4) ? { pricePerHour: null } : {}),
  },
} satisfies Record<string, Kind>
