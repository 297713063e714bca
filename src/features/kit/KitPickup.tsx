import type { PickupPost, PickupSummary } from '@/core/api/records/pickup'
import { eatSlot } from '@/core/format/dates'
import { GameAttachment } from '@/entities/pickup/GameAttachment'
import { PickupCard } from '@/entities/pickup/PickupCard'
import { ShareGame } from '@/entities/pickup/ShareGame'

const GAME: PickupPost = {
  id: 'game',
  type: 'team_seeking_players',
  status: 'active',
  sport: 'football',
  format: '5-a-side',
  team: { id: 'team', name: 'Mpaka Rovers FC' },
  poster: { name: 'Victor Barasa', handle: 'victor_b', bandLabel: 'Trusted' },
  isOwner: true,
  positions: ['Goalkeeper', 'Defender', 'Midfielder', 'Striker'],
  playersNeeded: 5,
  playersFilled: 3,
  whenNeeded: 'today',
  eventAt: eatSlot(0, 19).toISOString(),
  area: 'Kasarani',
  skillLevel: 'casual',
  feePerPlayer: 20_000,
  booking: { listing: { id: 'pitch', title: 'Riverside five-a-side at the Westlands arena' } },
  message: null,
  expiresAt: eatSlot(0, 19).toISOString(),
  pendingApplications: 2,
}

const PLAYER: PickupPost = {
  ...GAME,
  id: 'player',
  type: 'player_seeking_team',
  sport: 'rugby',
  team: null,
  poster: { name: 'Zawadi Njeri', bandLabel: 'Reliable' },
  positions: ['Wing'],
  whenNeeded: 'this_weekend',
  eventAt: null,
  feePerPlayer: null,
  booking: null,
}

const GAMES: PickupPost[] = [
  GAME,
  { ...GAME, id: 'full', status: 'expired', playersFilled: 5 },
  { ...GAME, id: 'in', status: 'filled', playersFilled: 5, myApplication: 'accepted' },
  PLAYER,
  { ...PLAYER, id: 'asked', myApplication: 'pending' },
]

const SUMMARY: PickupSummary = {
  ...GAME,
  teamName: 'Mpaka Rovers FC',
  open: true,
  spotsLeft: 2,
}

export const KitPickup = () => (
  <>
    {GAMES.map((p) => (
      <PickupCard key={p.id} p={p} showRequests />
    ))}
    <ShareGame p={GAME} asTeamId={null} />
    <GameAttachment g={SUMMARY} />
    <GameAttachment g={{ ...SUMMARY, open: false }} />
    <GameAttachment g={{ ...SUMMARY, type: 'player_seeking_team', eventAt: null }} />
  </>
)
