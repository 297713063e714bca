import type { ActivityType, AdventureKind, DayFromSunday } from '@/rules'

import { NEIGHBOURHOODS, type Neighbourhood } from '../listings/city/neighbourhoods'
import type { Seed } from './named'

/*
 * What goes on around Nairobi, beside the activities that are known by name: type, title, meeting
 * point, area, price in shillings, places, minutes, and when. "sat 07:00" is every week, "+12 18:00"
 * once, so many days from today.
 */

const ADVENTURES = `
hike      | Ngong Road forest, slowly           | Racecourse gate                     | Ngong Road |   250 | 25 |  120 | sat 08:00
water     | First lengths in open water         | Ridgeways dam                       | Runda      |  1500 |  8 |   90 | sat 07:30
hike      | Karura Forest waterfalls loop       | Limuru Road gate                    | Parklands  |   400 | 30 |  150 | sat 07:00
hike      | Mount Longonot crater rim           | Uhuru Park car park, bus from there | Upper Hill |  2800 | 28 |  600 | +11 06:00
hike      | Kereita ziplines and caves          | Delta Towers, Westlands             | Westlands  |  3200 | 24 |  540 | +19 07:00
hike      | Elephant Hill, the hard one         | ABC Place                           | Westlands  |  2500 | 16 |  660 | +26 05:00
hike      | Oloolua trail for beginners         | Oloolua gate, Karen                 | Karen      |   300 | 20 |  120 | sun 08:30
run       | Westlands Wednesday 5K              | Sarit car park                      | Westlands  |     0 | 80 |   50 | wed 18:00
run       | Arboretum morning miles             | Arboretum main gate                 | Kilimani   |     0 | 40 |   60 | tue,thu 06:00
run       | Half marathon long run              | Junction, Ngong Road                | Ngong Road |   200 | 35 |  150 | sun 06:00
run       | Women who run Lavington             | Lavington Green                     | Lavington  |     0 | 30 |   60 | mon 17:30
camping   | Stars over Lake Magadi              | Galleria, Langata Road              | Karen      |  6500 | 18 | 1560 | +13 08:00
camping   | First tent: a night in Ngong forest | Ngong Road forest sanctuary         | Ngong Road |  3500 | 14 | 1080 | +20 15:00
cycling   | Kikuyu tea farms, 45 km             | Spinners, ABC Place                 | Westlands  |   600 | 20 |  210 | sat 06:30
cycling   | Learn to ride in traffic            | Karura, gate A                      | Parklands  |  1000 |  8 |  120 | +6 09:00
road_trip | Nakuru and back in a day            | Westgate, level 1                   | Westlands  |  5500 | 12 |  780 | +16 06:00
road_trip | Two days in Amboseli                | Yaya, main entrance                 | Kilimani   | 14500 | 10 | 2160 | +27 06:30
climbing  | Bouldering for the curious          | Climb hall, Diamond Plaza           | Parklands  |  1200 | 12 |  120 | thu 18:30
climbing  | Hell’s Gate: Fischer’s Tower        | Village Market                      | Runda      |  4800 |  8 |  720 | +23 06:00
water     | Kayaks on Lake Naivasha             | Kenol, Waiyaki Way                  | Westlands  |  4200 | 15 |  600 | +9 07:00
water     | Stand-up paddling at the dam        | Ridgeways dam                       | Runda      |  1800 | 10 |   90 | sun 10:00
other     | Birds of the National Park          | Park main gate                      | Karen      |  1500 | 12 |  180 | sat 06:15
other     | Street photography walk             | Kenyatta Avenue, GPO steps          | CBD        |   500 | 15 |  150 | +8 15:00
`

const CLASSES = `
kids         | Paint like nobody is watching | Runda studio               | Runda      | 1200 | 12 |  90 | sun 10:30
yoga         | Chair yoga at the office      | Mara Road, ground floor    | Upper Hill |  500 | 20 |  30 | tue,thu 13:00
yoga         | Slow flow after work          | Kindaruma Road studio      | Kilimani   |  900 | 16 |  75 | mon,wed 18:30
yoga         | Yoga for stiff runners        | Arboretum lawn             | Kilimani   |  600 | 20 |  60 | sun 09:00
pilates      | Reformer basics               | Rhapta Road, 2nd floor     | Westlands  | 1800 |  6 |  55 | tue,thu 07:00
pilates      | Mat pilates at lunch          | Upper Hill, Matumbato Road | Upper Hill |  800 | 14 |  45 | wed 12:30
dance        | Salsa from zero               | Galana Plaza, Kilimani     | Kilimani   |  700 | 24 |  90 | fri 19:00
dance        | Afro fusion                   | Parklands Sports hall      | Parklands  |  800 | 20 |  60 | sat 11:00
dance        | Rumba for couples             | Lavington studio           | Lavington  | 1500 | 12 |  75 | thu 19:30
fitness      | Bootcamp in the park          | Jaffery grounds            | Lavington  |  500 | 30 |  50 | mon,wed,fri 06:00
fitness      | Strong at fifty               | Karen hub gym              | Karen      |  900 | 12 |  60 | tue,thu 09:00
fitness      | HIIT in half an hour          | Mpaka Road gym             | Westlands  |  600 | 18 |  30 | mon,tue,wed,thu,fri 12:45
swimming     | Adults learn to swim          | Lenana pool                | Kilimani   | 1200 |  8 |  45 | tue,thu 18:00
swimming     | Squad training                | Kasarani pool              | Thika Road |  700 | 20 |  75 | mon,wed,fri 05:30
martial_arts | Brazilian jiu-jitsu           | Woodvale Grove dojo        | Westlands  | 1000 | 16 |  90 | mon,wed 19:00
martial_arts | Karate for families           | South C community hall     | South C    |  500 | 24 |  60 | sat 10:00
boxing       | Box like a champion           | Kariobangi social hall     | Eastleigh  |  300 | 20 |  75 | tue,thu 18:00
boxing       | First gloves                  | Ngong Road, Piedmont       | Ngong Road |  900 | 12 |  60 | sat 09:00
spin         | Sunday climb                  | Sarit gym                  | Westlands  |  900 | 20 |  50 | sun 10:00
kids         | Coding with robots, 8 to 12   | Lavington Curve            | Lavington  | 1500 | 10 | 120 | sat 10:00
kids         | Little footballers            | School Lane pitch          | Westlands  |  400 | 22 |  60 | sat 08:30
art          | Watercolours with a view      | Lenana rooftop             | Kilimani   | 2000 | 10 | 150 | sun 14:00
art          | Throw your first pot          | Karen village              | Karen      | 2800 |  8 | 120 | sat 14:00
cooking      | Swahili dishes at home        | Brookside kitchen          | Westlands  | 3500 | 10 | 180 | +7 11:00
cooking      | Chapati that stay soft        | South B kitchen            | South B    | 1200 |  8 | 120 | +14 15:00
music        | Guitar in eight weeks         | Ngong Road studio          | Ngong Road | 1500 |  6 |  60 | wed 18:00
music        | Sing with others              | All Saints hall            | Upper Hill |  400 | 40 |  90 | thu 18:30
other_class  | Swahili for newcomers         | Gigiri, UN Avenue          | Runda      | 1000 | 12 |  90 | tue 17:30
`

const EVENTS = `
workshop     | Grow sukuma on a balcony        | Buruburu arcade              | Buruburu   |  300 |   30 | 120 | +7 15:00
festival     | Poems and drums                 | Kenya National Theatre steps | CBD        |  400 |  350 | 240 | +19 17:00
concert      | Jazz in the garden              | Lavington garden             | Lavington  | 1500 |  150 | 240 | +10 17:00
concert      | Gengetone all night             | Ngong Road arena             | Ngong Road |  800 |  900 | 360 | +17 20:00
concert      | Choirs of Nairobi               | Upper Hill hall              | Upper Hill |  500 |  300 | 150 | +22 15:00
party        | Silent disco on the roof        | Westlands rooftop            | Westlands  | 1000 |  120 | 300 | +5 20:00
party        | Old school afternoon            | Kilimani garden              | Kilimani   |  600 |  200 | 360 | +8 14:00
festival     | Street food at Jamhuri          | Jamhuri grounds              | Ngong Road |  300 | 2500 | 540 | +15 11:00
festival     | Kites over Kasarani             | Kasarani grounds             | Thika Road |  200 | 1500 | 420 | +24 10:00
comedy       | Stand-up on Mpaka Road          | Mpaka Road bar               | Westlands  |  700 |   90 | 120 | +2 19:30
comedy       | Improv: you say where           | CBD, Kenya Cinema            | CBD        |  500 |   80 | 110 | +12 19:00
conference   | Nairobi product day             | Gigiri conference centre     | Runda      | 4500 |  350 | 480 | +21 08:30
conference   | Farming for the city            | Upper Hill, Mara Road hall   | Upper Hill |    0 |  250 | 360 | +18 09:00
workshop     | File your taxes in an afternoon | Kilimani, 4th floor          | Kilimani   | 1000 |   25 | 180 | +6 14:00
workshop     | Repair your own phone           | Luthuli Avenue               | CBD        |  800 |   16 | 150 | +9 10:00
workshop     | CV clinic                       | Kasarani library             | Thika Road |    0 |   40 | 120 | +3 15:00
fundraiser   | Shoes for Mathare runners       | Parklands Sports Club        | Parklands  |  500 |  200 | 240 | +13 16:00
church       | Gospel evening                  | South C chapel               | South C    |    0 |  400 | 150 | +4 18:00
sports_event | Five-a-side cup final           | Mpaka Road pitch             | Westlands  |  200 |  150 | 120 | +11 16:00
sports_event | Skate jam                       | Shangilia park               | Westlands  |    0 |  120 | 240 | +16 13:00
exhibition   | Young painters of Eastleigh     | Eastleigh gallery            | Eastleigh  |    0 |  100 | 420 | +7 10:00
exhibition   | Nairobi in old photographs      | CBD, McMillan library        | CBD        |  300 |   80 | 360 | +14 10:00
other_event  | Second-hand book swap           | Kilimani garden              | Kilimani   |    0 |  150 | 240 | +5 11:00
other_event  | Chess in the park               | Uhuru Park                   | CBD        |    0 |   60 | 180 | +10 14:00
`

const WEEKDAYS = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat']

function timesOf(when: string) {
  const [day = '', time = '09:00'] = when.split(' ')
  if (day.startsWith('+')) {
    return { once: { inDays: Number(day.slice(1)), hour: Number(time.slice(0, 2)) } }
  }
  const weekdays = day.split(',').map((name) => WEEKDAYS.indexOf(name) as DayFromSunday)
  return { weekly: { weekdays, time } }
}

/** What people pay for weeks ahead comes with more, and is harder to give up. */
const TOLD: Partial<Record<ActivityType, Seed['more']>> = {
  camping: { includes: 'A tent, supper and breakfast', cancellationPolicy: 'strict' },
  road_trip: { includes: 'The bus, its driver and the park fees', cancellationPolicy: 'standard' },
  conference: { includes: 'Lunch, and coffee all day', cancellationPolicy: 'standard' },
  cooking: { includes: 'All that you cook, and a box to take it home in' },
}

function read(kind: AdventureKind, table: string) {
  return table
    .trim()
    .split('\n')
    .map((line) => {
      const [type, title, meetingPoint, area, price, capacity, minutes, when] = line
        .split('|')
        .map((cell) => cell.trim())
      if (!title || !meetingPoint || !when || !area || !(area in NEIGHBOURHOODS)) {
        throw new Error(`an activity is wrong: ${line}`)
      }
      return {
        kind,
        title,
        meetingPoint,
        key: title,
        type: type as ActivityType,
        area: area as Neighbourhood,
        priceKes: Number(price),
        capacity: Number(capacity),
        durationMins: Number(minutes),
        more: TOLD[type as ActivityType],
        ...timesOf(when),
      }
    })
}

export const inventActivities = () => [
  ...read('adventure', ADVENTURES),
  ...read('class', CLASSES),
  ...read('event', EVENTS),
]
