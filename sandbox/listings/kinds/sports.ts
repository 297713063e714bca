/*
 * Holds the raw material for sports places in four categories: how many there are, patterns for
 * titles, opening hours, price ranges, capacities and sentences to describe them. Pitches and
 * courts cost by the hour and share one set of price rules; pools and gyms sell day passes, months
 * and packs of ten, and have no such rules. Nothing is chosen here: each list offers alternatives.
 */
import { EVENING_PEAK, QUIET_MORNINGS, week, WEEKEND_PEAK, type Kind } from './kind'

/**
 * Each inner list is one complete choice, so a place can have two rules at once, as in the second.
 * Pitches and courts both point here, so a change reaches both.
 */
const PRICE_RULES = [
  [EVENING_PEAK],
  [EVENING_PEAK, QUIET_MORNINGS],
  [WEEKEND_PEAK],
  [QUIET_MORNINGS],
] as const

/**
 * "satisfies" checks each entry against Kind and still keeps the four keys as literals. Repeats in
 * a list are deliberate weights: with an even pick from [1, 1, 1, 2, 3], a capacity of 1 comes up
 * three times in five. Price pairs have the lower end first. A pack of ten costs less than ten
 * passes at both ends of its range: for pools 3500 against 4000, and 6000 against 9000.
 */
export const SPORTS = {
  sports_pitch: {
    count: 34,
    titles: [
      '{street} Five-a-side',
      '{area} Astro Ground',
      'Kwa {person} Football Pitch',
      'Uwanja wa {word}',
      '{word} Seven-a-side, {area}',
      '{street} Rugby and Football Ground',
      '{word} Turf',
    ],
    hours: [week([6, 23]), week([7, 22]), week([6, 23], [6, 23], [8, 21]), week([8, 22])],
    kes: { hour: [1500, 4500] },
    capacity: [1, 1, 1, 2, 3],
    about: [
      'Artificial turf with floodlights, marked for five-a-side.',
      'Soft new turf, nets all round, and lights that reach both corners.',
      'Seven-a-side on short turf, with goals that don’t wobble.',
      'A neighbourhood pitch that drains well: playable an hour after rain.',
    ],
    facts: [
      'Bibs and two balls are at the gate.',
      'Hot showers and lockers behind the goal.',
      'No metal studs.',
      'Parking for ten cars inside the compound.',
      'The kiosk does chapati and chai until nine.',
      'Boda stage right outside.',
      'Benches for those who came to watch.',
      'A caretaker is on the ground all evening.',
    ],
    priceRules: PRICE_RULES,
  },
  sports_court: {
    count: 26,
    titles: [
      '{street} Tennis Courts',
      '{area} Basketball Court',
      '{word} Padel',
      '{street} Badminton Hall',
      'Kwa {person} Tennis',
      '{word} Squash Courts, {area}',
      '{area} Netball Court',
    ],
    hours: [week([6, 22]), week([7, 21]), week([6, 22], [7, 20], [8, 18])],
    kes: { hour: [600, 2500] },
    capacity: [1, 1, 2, 3, 4],
    about: [
      'A hard court resurfaced last year, with lights for the evening.',
      'Level, well lined and out of the wind.',
      'A covered court: rain doesn’t end the game.',
    ],
    facts: [
      'Rackets can be borrowed at the desk.',
      'Bring shoes with light soles.',
      'Coaches are around on Saturday mornings.',
      'Changing rooms and a water point beside the court.',
      'Balls are sold at the gate.',
      'Safe parking inside.',
    ],
    priceRules: PRICE_RULES,
  },
  sports_pool: {
    count: 8,
    titles: ['{area} Swimming Pool', '{word} Pool, {street}', 'Kwa {person} Swimming'],
    hours: [week([7, 19]), week([6, 20], [8, 19])],
    kes: { dayPass: [400, 900], month: [5000, 9000], packOfTen: [3500, 6000] },
    capacity: [20, 30, 40, 50],
    about: [
      'A 25-metre pool, heated by the sun on the roof.',
      'Two lanes for lengths, the rest for splashing.',
    ],
    facts: [
      'A lifeguard is on duty whenever it’s open.',
      'There is a shallow end for small children.',
      'Swimming caps are a must; the desk sells them.',
      'Lockers take a KES 20 coin.',
      'Loungers under the trees.',
    ],
  },
  sports_gym: {
    count: 12,
    titles: ['{word} Gym, {area}', '{street} Fitness', 'Kwa {person} Gym', '{area} Iron Room'],
    hours: [week([5, 22], [6, 20], [8, 16]), week([6, 21]), null],
    kes: { dayPass: [300, 1000], month: [3500, 9500], packOfTen: [2500, 7500] },
    capacity: [20, 25, 35, 50],
    about: [
      'Free weights, racks and machines, with room to move.',
      'A friendly gym where nobody hogs the bench.',
    ],
    facts: [
      'Classes at six in the morning and six in the evening.',
      'Clean towels at the desk.',
      'A trainer shows you round on your first visit.',
      'Hot showers, also in the morning rush.',
      'Women-only hours on Sunday mornings.',
    ],
  },
} satisfies Record<string, Kind>
