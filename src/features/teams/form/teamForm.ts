import type { Team } from '@/core/api/records/team'
import {
  normalizeTeamHandle,
  SPORT_FORMATS,
  TEAM_NAME_LENGTH,
  TEAM_SPORTS,
  type TeamSport,
  type TeamVisibility,
} from '@/rules'

/** What a team says of itself, as it is typed. */
export type TeamForm = {
  name: string
  /** Null while it follows the name. */
  handle: string | null
  sport: TeamSport
  format: string
  homeArea: string
  visibility: TeamVisibility
}

/** A new team, for a sport and format if somebody has come for one. */
export function newTeamForm(wanted: { sport?: string; format?: string }): TeamForm {
  const sport = TEAM_SPORTS.find((one) => one === wanted.sport) ?? 'football'
  const formats = SPORT_FORMATS[sport]
  return {
    name: '',
    handle: null,
    homeArea: '',
    visibility: 'public',
    sport,
    format: formats.find((one) => one === wanted.format) ?? formats[0],
  }
}

export const formOf = ({ name, handle, sport, format, homeArea, visibility }: Team): TeamForm => ({
  name,
  handle,
  sport,
  format,
  visibility,
  homeArea: homeArea ?? '',
})

export const isNamed = ({ name }: TeamForm) => name.trim().length >= TEAM_NAME_LENGTH[0]

/** What to do before a team can be saved. Of a handle that can’t be had, its own field tells. */
export const missingIn = (form: TeamForm, handle: string): string | null => {
  if (!isNamed(form)) return 'Give your team a name first.'
  return handle === '' ? 'Give it a handle, too.' : null
}

/** What POST /teams takes. */
export const newTeamBody = (
  { name, sport, format, homeArea, visibility }: TeamForm,
  handle: string,
) => ({
  name: name.trim(),
  handle,
  sport,
  format,
  visibility,
  ...(homeArea.trim() !== '' && { home_area: homeArea.trim() }),
})
export type NewTeamBody = ReturnType<typeof newTeamBody>

/** The handle that a team is to have instead of its own, if any. */
export function newHandleIn(team: Team, { handle }: TeamForm): string | null {
  const next = normalizeTeamHandle(handle ?? '')
  return next === team.handle ? null : next
}

/** What PATCH /teams/{id} takes. */
export function changesTo(team: Team, form: TeamForm) {
  const handle = newHandleIn(team, form)
  return {
    name: form.name.trim(),
    ...(handle && { handle }),
    ...(form.sport !== team.sport && { sport: form.sport }),
    format: form.format,
    home_area: form.homeArea.trim() || null,
    visibility: form.visibility,
  }
}

/** Whether somebody has changed anything that would be saved. */
export const hasChanges = (team: Team, form: TeamForm): boolean =>
  newHandleIn(team, form) !== null ||
  form.name.trim() !== team.name ||
  form.sport !== team.sport ||
  form.format !== team.format ||
  form.homeArea.trim() !== (team.homeArea ?? '') ||
  form.visibility !== team.visibility
