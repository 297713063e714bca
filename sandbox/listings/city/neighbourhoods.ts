/** The parts of Nairobi that have places, and the streets that people name them by. */
type Facts = {
  /**
   * Degrees, negative because Nairobi lies south of the equator. A lost minus sign would put the
   * places some 280 km too far north.
   */
  lat: number
  /**
   * Degrees east. So near the equator a degree is about 111 km both ways, so a step of 0.01 here
   * or in the latitude moves the middle by about 1.1 km.
   */
  lng: number
  /** How far from its middle there are places. */
  radiusKm: number
  /** How dear it is, in percent of the city's usual prices. */
  priceLevel: number
  /** How many places it has beside the others. */
  weight: number
  /**
   * Has to be readonly: "as const" below turns the lists into readonly tuples, which wouldn't fit
   * a plain string[].
   */
  streets: readonly string[]
}

/**
 * "as const" keeps the names as literal keys, and "satisfies" checks each entry against Facts
 * without widening them to string. Weights count only beside each other: they add up to 68, so the
 * 9 of Westlands is a share of about 13 percent, and raising one weight makes all other shares
 * smaller. A price level of 115 turns a usual 1000 into 1150.
 */
export const NEIGHBOURHOODS = {
  Westlands: {
    lat: -1.2665,
    lng: 36.8075,
    radiusKm: 1.1,
    priceLevel: 115,
    weight: 9,
    streets: ['Mpaka Road', 'Rhapta Road', 'Muthithi Road', 'Brookside Drive', 'School Lane'],
  },
  Parklands: {
    lat: -1.2612,
    lng: 36.8222,
    radiusKm: 1,
    priceLevel: 105,
    weight: 6,
    streets: ['Third Parklands', 'Limuru Road', 'Ojijo Road', 'Mtama Road', 'Sixth Parklands'],
  },
  Kilimani: {
    lat: -1.2903,
    lng: 36.7868,
    radiusKm: 1.2,
    priceLevel: 115,
    weight: 7,
    streets: [
      'Kirichwa Road',
      'Lenana Road',
      'Wood Avenue',
      'Kindaruma Road',
      'Argwings Kodhek Road',
    ],
  },
  Kileleshwa: {
    lat: -1.2793,
    lng: 36.7837,
    radiusKm: 0.9,
    priceLevel: 110,
    weight: 3,
    streets: ['Othaya Road', 'Githunguri Road', 'Mandera Road', 'Laikipia Road'],
  },
  Lavington: {
    lat: -1.2776,
    lng: 36.7675,
    radiusKm: 1.1,
    priceLevel: 120,
    weight: 4,
    streets: ['James Gichuru Road', 'Hatheru Road', 'Muthangari Drive', 'Mbaazi Avenue'],
  },
  CBD: {
    lat: -1.2841,
    lng: 36.8233,
    radiusKm: 0.7,
    priceLevel: 100,
    weight: 5,
    streets: [
      'Moi Avenue',
      'Kimathi Street',
      'Biashara Street',
      'Tom Mboya Street',
      'Koinange Street',
    ],
  },
  'Upper Hill': {
    lat: -1.2988,
    lng: 36.8142,
    radiusKm: 0.7,
    priceLevel: 115,
    weight: 3,
    streets: ['Hospital Road', 'Bunyala Road', 'Elgon Road', 'Matumbato Road'],
  },
  Eastleigh: {
    lat: -1.2737,
    lng: 36.8503,
    radiusKm: 0.9,
    priceLevel: 75,
    weight: 4,
    streets: ['First Avenue', 'Jam Street', 'Juja Road', 'General Waruinge', 'Twelfth Street'],
  },
  'South B': {
    lat: -1.3093,
    lng: 36.8372,
    radiusKm: 0.8,
    priceLevel: 85,
    weight: 4,
    streets: ['Mukenia Road', 'Kapiti Road', 'Plains View', 'Aoko Road'],
  },
  'South C': {
    lat: -1.3203,
    lng: 36.8278,
    radiusKm: 0.8,
    priceLevel: 90,
    weight: 3,
    streets: ['Muhoho Avenue', 'Mugoya', 'Five Star Road', 'Popo Road'],
  },
  Langata: {
    lat: -1.3352,
    lng: 36.7768,
    radiusKm: 1.6,
    priceLevel: 95,
    weight: 4,
    streets: ['Langata South Road', 'Kungu Karumba', 'Otiende', 'Southlands'],
  },
  Karen: {
    lat: -1.3213,
    lng: 36.7085,
    radiusKm: 2.2,
    priceLevel: 130,
    weight: 4,
    streets: ['Bogani Road', 'Ndege Road', 'Dagoretti Road', 'Miotoni Road', 'Mukoma Road'],
  },
  'Ngong Road': {
    lat: -1.2998,
    lng: 36.7655,
    radiusKm: 1,
    priceLevel: 95,
    weight: 3,
    streets: ['Kingara Road', 'Suna Road', 'Joseph Kangethe', 'Riara Road'],
  },
  'Thika Road': {
    lat: -1.2197,
    lng: 36.8885,
    radiusKm: 2,
    priceLevel: 80,
    weight: 5,
    streets: ['Kamiti Road', 'Lumumba Drive', 'Mirema Drive', 'Kasarani Mwiki', 'Zimmerman'],
  },
  Runda: {
    lat: -1.2183,
    lng: 36.8115,
    radiusKm: 1.4,
    priceLevel: 130,
    weight: 2,
    streets: ['Ruaka Road', 'Pan African Drive', 'Kiambu Road', 'Glory Road'],
  },
  Buruburu: {
    lat: -1.2868,
    lng: 36.8777,
    radiusKm: 0.9,
    priceLevel: 80,
    weight: 2,
    streets: ['Mumias South Road', 'Rabai Road', 'Phase Two', 'Ol Pogoni Road'],
  },
  Wilson: {
    lat: -1.3213,
    lng: 36.8148,
    radiusKm: 0.4,
    priceLevel: 100,
    // Only aircraft, which say so themselves.
    weight: 0,
    streets: ['Hangar Row', 'Airport Road'],
  },
} as const satisfies Record<string, Facts>

/**
 * Follows from the keys, so a new entry widens it by itself, and a renamed one shows up as a type
 * error wherever the old name is written out.
 */
export type Neighbourhood = keyof typeof NEIGHBOURHOODS

/**
 * Object.keys gives string[], hence the cast, which holds because the literal has no other keys.
 * The names come in the order written above, and Wilson is among them despite its weight of 0: an
 * even pick from this list would give it places too.
 */
export const NEIGHBOURHOOD_NAMES = Object.keys(NEIGHBOURHOODS) as Neighbourhood[]
