import { hasAdminRole, roleNeededForClaim, type AdminRole } from './staff'

test('a role holds the rights of those below it', () => {
  expect(hasAdminRole('admin', 'ops')).toBe(true)
  expect(hasAdminRole('senior_ops', 'senior_ops')).toBe(true)
  expect(hasAdminRole('ops', 'senior_ops')).toBe(false)
})

test('no role, and none that is unknown, opens anything', () => {
  expect(hasAdminRole(null, 'ops')).toBe(false)
  expect(hasAdminRole('owner', 'ops')).toBe(false)
  expect(hasAdminRole('owner', 'root' as AdminRole)).toBe(false)
  expect(hasAdminRole('admin', 'root' as AdminRole)).toBe(false)
})

test('claims above KES 30,000 need an admin', () => {
  expect(roleNeededForClaim(3_000_000)).toBe('senior_ops')
  expect(roleNeededForClaim(3_000_001)).toBe('admin')
})
