import { DAY_MS } from '@/rules'

import { publicCompanies } from '../companies/public'
import { diceFor } from '../listings/dice'
import { seedTeams } from '../teams/seed'
import type { World } from '../world'
import { handleAtStart } from './handles'
import type { Follow, Followable } from './relations'
import { canSignIn, personId } from './seed'

/** Whom those who can sign in follow. Daniel has only just come: he follows nobody, nor anybody him. */
const FOLLOWS = `
asha_w: vic_barasa juma_nine linet_n naomi_hikes shiko_mwangi hillary_l mzee_karis mwende_k mpaka_rovers ngong_ramblers jacaranda_studio
kevo_m: rosie_adhis abdi_hoops felix_ke otieno_pitches ian_ke denno_m
wanjiku_n: becky_chao mama_zuri joy_kemunto chebet_ke muthoni_reads
grace_moraa: mercy_ke lulu_amani muthoni_reads clara_nbo mzee_karis
vic_barasa: asha_w juma_nine linet_n otieno_pitches collins_ke coach_onyi mpaka_rovers parklands_eagles eastleigh_united
juma_nine: vic_barasa asha_w abdi_hoops rosie_adhis mpaka_rovers
linet_n: vic_barasa asha_w tasha_ayuma coach_onyi mpaka_rovers lavington_ladies
otieno_pitches: coach_onyi joe_maina ruth_akinyi hassan_ke vic_barasa mpaka_rovers parklands_eagles
atieno_ke: meera_ke chebet_ke wambui_ke lulu_amani
chebet_ke: atieno_ke dj_omosh denno_m meera_ke
meera_ke: mary_wambugu musyoka_ke kui_bakes amina_ke jacaranda_studio
omondi_ke: lulu_amani sankale_o
musyoka_ke: meera_ke mary_wambugu fatma_sews lulu_amani
naomi_hikes: sankale_o asha_w clara_nbo chege_rides ngong_ramblers
joe_maina: otieno_pitches ruth_akinyi moses_kilonzo hassan_ke
ruth_akinyi: joe_maina rosie_adhis
mary_wambugu: meera_ke musyoka_ke mercy_ke
moses_kilonzo: ruth_akinyi denno_m
faith_a: sam_kiptoo steve_gitonga neema_kay shiko_mwangi mwamba_freight jacaranda_studio
sam_kiptoo: faith_a steve_gitonga kiprop_e mwamba_freight
wangari_k: mzee_karis joy_kemunto muthoni_reads
`

const MUTED = `
linet_n: collins_ke
meera_ke: dj_omosh
sam_kiptoo: felix_ke
`

/** Each line's first handle, with each of the others. */
const pairsIn = (table: string) =>
  table
    .trim()
    .split('\n')
    .flatMap((line) => {
      const [who = '', whom = ''] = line.split(': ')
      return whom.split(' ').map((handle) => [who, handle] as const)
    })

/** Everybody with a handle, but for Daniel and those under 18. */
function followablesOf(world: World) {
  const known = new Map<string, Followable>()
  for (const person of world.people.values()) {
    const { id, record } = person
    const handle = handleAtStart(person)
    const isLeftOut = record.teen || id === personId('newcomer')
    if (handle && !isLeftOut) known.set(handle, { kind: 'user', id })
  }
  // As they were at the start: since then, one may have hidden itself or taken another handle.
  for (const { id, handle, visibility } of seedTeams(world)) {
    if (visibility !== 'private') known.set(handle, { kind: 'team', id })
  }
  for (const { id, handle } of publicCompanies(world)) known.set(handle, { kind: 'company', id })
  return known
}

/** Whom people follow and have muted before the sandbox starts, the latest last. */
export function seedTies(world: World) {
  const known = followablesOf(world)
  const named = (handle: string) => {
    const one = known.get(handle)
    if (!one) throw new Error(`nobody is @${handle}`)
    return one
  }
  const dice = diceFor('follows')
  const follow = (by: string, whom: Followable): Follow => ({
    ...whom,
    by,
    at: world.now() - dice.between(1, 200) * DAY_MS,
  })
  const all = [...known.values()]
  const others = all.filter(({ kind, id }) => kind === 'user' && !canSignIn(id))
  const follows = [
    ...pairsIn(FOLLOWS).map(([who, whom]) => follow(named(who).id, named(whom))),
    ...others.flatMap(({ id }) =>
      all.filter((one) => one.id !== id && dice.chance(0.2)).map((one) => follow(id, one)),
    ),
  ]
  return {
    follows: follows.sort((one, other) => one.at - other.at),
    muted: pairsIn(MUTED).map(([who, whom]) => [named(who).id, named(whom).id] as const),
  }
}
