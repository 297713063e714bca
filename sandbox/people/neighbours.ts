import { bandForScore, DAY_MS, LEGAL_VERSION, loyaltyTierFor } from '@/rules'

import { idOf } from '../ids'
import type { Person } from '../world'
import { newAccount } from './account'
import { facePath } from './faces'

/**
 * Who else lives in the city and has a word to say: handle, name, area, how
 * they look on their photo if they have one, and what they tell of themselves.
 */
const NEIGHBOURS = `
shiko_mwangi  | Shiko Mwangi       | Kasarani     | braids | Half marathons, full plates.
kiprop_e      | Elijah Kiprop      | Ngong Road   | short  | Running coach. Asleep at nine.
dj_omosh      | Tony Omosh         | Umoja        | cap    | Vinyl, benga, and your auntie’s requests.
kui_bakes     | Kui Njoroge        | Ruaka        | bun    | Cakes that look like goats, on purpose.
abdi_hoops    | Abdi Noor          | Eastleigh    | short  | Point guard. Late for everything but the court.
halima_said   | Halima Said        | South C      | scarf  | South C Stars. Wing attack, loud uncle included.
mwende_k      | Mwende Kilonzi     | Syokimau     | bun    | Nurse. Drink water.
bram_wafula   | Bramwel Wafula     | Kangemi      |        | I watch the market so that you don’t have to.
chege_rides   | Chege Karanja      | Ngong        | cap    | Two wheels, many punctures.
njambi_w      | Njambi Waweru      | Kilimani     | afro   | I write the words on the bus you’re late for.
nadia_p       | Nadia Patel        | Parklands    | long   | Badminton, mostly against uncles.
tasha_ayuma   | Natasha Ayuma      | Buruburu     | braids | Goalkeeper, Lavington Ladies. Not today.
hillary_l     | Hillary Leting     | Rongai       | bald   | Correspondent from the traffic.
mama_zuri     | Beatrice Mumo      | Donholm      | scarf  | Three children, two umbrellas.
kelvin_kib    | Kelvin Kibet       | Roysambu     | short  | Turns it off and on again.
lulu_amani    | Lulu Amani         | Kileleshwa   | afro   | 312 kinds of birds so far.
denno_m       | Denzel Macharia    | Githurai     | cap    | I draw matatus. Sometimes on matatus.
fatma_sews    | Fatma Ali          | Pangani      | scarf  | Kitenge, uniforms, last-minute sleeves.
coach_onyi    | George Onyango     | Kayole       | bald   | Football for 60 children and one tree.
priya_v       | Priya Varsani      | Parklands    |        | New strings, same backhand.
clara_nbo     | Clara Lindqvist    | Lavington    | fair   | From Uppsala to Nairobi. Ninajifunza!
muthoni_reads | Muthoni Kariithi   | South B      | bun    | Librarian. Six people, one book, much mandazi.
mzee_karis    | Charles Kariuki    | Langata      | grey   | Retired. Chess, benches, mangoes.
eve_nyams     | Eve Nyambura       | Kahawa West  | braids | Statistics by day, hoops by night.
sankale_o     | Sankale ole Nkuito | Kitengela    | short  | I walk in front. The buffalo and I have an agreement.
joy_kemunto   | Joy Kemunto        | Embakasi     |        | Class 4, 44 opinions.
kassim_m      | Kassim Mwinyi      | Nairobi West | kofia  | Coast food, long stories.
becky_chao    | Rebecca Chao       | Langata      | afro   | I teach grown-ups to put their faces under water.
neema_kay     | Neema Katana       | Westlands    | braids | I draw signs that smile.
steve_gitonga | Steve Gitonga      | Upper Hill   |        | Counts lorries, then counts again.
rosie_adhis   | Rose Adhiambo      | Kawangware   | scarf  | Githeri till one. After that, stories.
allan_ngugi   | Allan Ngugi        | Kilimani     | short  | Starting something. Looking for a charger.
yusuf_gloves  | Yusuf Abdille      | Eastleigh    | short  | Keeper, Eastleigh United. Married, still diving.
omari_s       | Omari Salim        | Parklands    | kofia  | Keeper. Slept eight hours once.
mark_oduya    | Mark Oduya         | Kileleshwa   | short  | Captain, Kileleshwa Lions. We share the physio.
wanja_physio  | Wanja Kuria        | Kileleshwa   | bun    | The physio. Yes, that one.
stella_m      | Stella Muthama     | Kilimani     | braids | Captain, Kilimani Casuals. We’re not casual at all.
ouko_umo      | Bryson Ouko        | Umoja        | cap    | Umoja Rangers. Corner kicks, corner shop.
maggie_p5     | Margaret Nduta     | Buruburu     | afro   | Captain, Phase Five. There is no phase six.
sly_mutuku    | Sylvester Mutuku   | Rongai       | short  | Rongai Express. Left home two hours ago.
akoth_k       | Lavender Akoth     | Kayole       | braids | Scored past a tree. Twice.
zeinab_k      | Zeinab Khamis      | South C      | scarf  | Goal shooter, South C Stars. Ask the net.
gody_opiyo    | Godwin Opiyo       | Ngara        | short  | Two metres of good intentions.
kip_rhino     | Rotich Kipchumba   | Ngong Road   | bald   | Captain, Ngong Road Rhinos. Hugs like a scrum.
`

export const neighbourId = (handle: string) => idOf(`person:${handle}`)

type Neighbour = Pick<Person['record'], 'full_name' | 'handle' | 'area' | 'bio'> & {
  id: string
  phone: string
  /** How they look on their photo; empty without one. */
  looks?: string
  /** Of their photo. */
  key: string
}

/** Somebody with an account, but no password to sign in with. How long they are here follows from `nth`. */
export function newNeighbour(
  now: number,
  nth: number,
  { id, phone, looks, key, ...told }: Neighbour,
): Person {
  const score = 560 + ((nth * 67) % 340)
  const bookings = nth % 9
  return newAccount({
    id,
    phone,
    record: {
      ...told,
      avatar_url: looks ? facePath(looks, key) : null,
      phone_verified: true,
      email_verified: false,
      kyc_status: nth % 3 === 0 ? 'none' : 'verified',
      licence_status: 'none',
      interests: [],
      wallet_balance_cents: 0,
      loyalty_tier: loyaltyTierFor(bookings),
      score_band: bandForScore(score),
      zuvo_score: score,
      completed_bookings: bookings,
      member_since: new Date(now - (60 + 23 * nth) * DAY_MS).toISOString(),
      legal_version: LEGAL_VERSION,
      terms_version: LEGAL_VERSION,
    },
  })
}

export const seedNeighbours = (now: number): Person[] =>
  NEIGHBOURS.trim()
    .split('\n')
    .map((line, nth) => {
      const [handle = '', name = '', area, looks, bio] = line.split('|').map((cell) => cell.trim())
      return newNeighbour(now, nth, {
        id: neighbourId(handle),
        phone: `+2547010008${String(nth).padStart(2, '0')}`,
        key: handle,
        handle,
        full_name: name,
        area,
        looks,
        bio,
      })
    })
