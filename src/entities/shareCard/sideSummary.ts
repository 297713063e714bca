import type { ShareCardData } from '@/core/api/records/shareCard'
import type { MatchSide } from '@/rules'

type Summary = {
  /** "⚽ Asha Wanjiru 12' 67'" */
  scorers: string[]
  /** "Kevin Mutua ×2" */
  assists: string[]
}

const times = (name: string, count: number) => (count > 1 ? `${name} ×${count}` : name)

/** From the log, where each goal is told of with its minute. */
function fromGoals(goals: NonNullable<ShareCardData['goals']>): Summary {
  const minutes = new Map<string, string[]>()
  const assists = new Map<string, number>()
  for (const { scorer, ownGoal, minute, assist } of goals) {
    const who = ownGoal ? (scorer ? `${scorer} (OG)` : 'Own goal') : (scorer ?? 'Goal')
    minutes.set(who, [...(minutes.get(who) ?? []), ...(minute === null ? [] : [`${minute}'`])])
    if (assist) assists.set(assist, (assists.get(assist) ?? 0) + 1)
  }
  return {
    scorers: [...minutes].map(([who, when]) => ['⚽', who, ...when].join(' ')),
    assists: [...assists].map(([name, count]) => times(name, count)),
  }
}

const fromScorers = (scorers: NonNullable<ShareCardData['scorers']>): Summary => ({
  scorers: scorers
    .filter(({ goals }) => goals > 0)
    .map(({ name, goals }) => `⚽ ${times(name, goals)}`),
  assists: scorers
    .filter(({ assists }) => assists > 0)
    .map(({ name, assists }) => times(name, assists)),
})

/** Who has scored for one side, in at most `most` lines, and who has helped. */
export function sideSummary(data: ShareCardData, side: MatchSide, most: number): Summary {
  const { scorers, assists } = data.goals
    ? fromGoals(data.goals.filter((goal) => goal.side === side))
    : fromScorers((data.scorers ?? []).filter(({ teamId }) => teamId === data[side]?.id))
  if (scorers.length <= most) return { scorers, assists }
  const shown = scorers.slice(0, most - 1)
  return { scorers: [...shown, `+${scorers.length - shown.length} more`], assists }
}
