import { render, screen } from '@testing-library/react-native'

import { colors } from '@/core/ui/theme'
import { TEAM_ROLES } from '@/rules'

import { RolePill } from './RolePill'
import { TeamBadge } from './TeamBadge'

test('those who lead a team stand out, and players have no pill', () => {
  render(
    <>
      {TEAM_ROLES.map((role) => (
        <RolePill key={role} role={role} />
      ))}
    </>,
  )
  const [lime, grey] = [{ backgroundColor: colors.lime }, { backgroundColor: colors.page }]
  expect(screen.getByText('© Captain')).toHaveStyle(lime)
  expect(screen.getByText('Vice-captain')).toHaveStyle(lime)
  expect(screen.getByText('Sub')).toHaveStyle(grey)
  expect(screen.getByText('Guest')).toHaveStyle(grey)
  expect(screen.queryByText(/Player/)).toBeNull()
})

test.each([
  ['  mpaka   rovers fc ', 'MR'],
  ['Harambee', 'H'],
])('the badge of %p reads %s', (name, initials) => {
  render(<TeamBadge name={name} />)
  expect(screen.getByText(initials, { hidden: true })).toBeTruthy()
})
