import { easterSunday, kenyaHoliday } from './holidays'

test.each([
  [1961, '1961-04-02'],
  [2000, '2000-04-23'],
  [2024, '2024-03-31'],
  [2025, '2025-04-20'],
  [2038, '2038-04-25'],
  [2285, '2285-03-22'],
])('Easter of %i', (year, date) => {
  expect(easterSunday(year)).toBe(date)
})

test.each([
  ['2024-03-29', 'Good Friday'],
  ['2024-03-31', null],
  ['2024-04-01', 'Easter Monday'],
  ['2024-10-20', 'Mashujaa Day'],
  ['2024-10-21', 'Mashujaa Day (observed)'],
  ['2023-01-02', 'New Year’s Day (observed)'],
  ['2021-12-27', 'Boxing Day (observed)'],
  // Christmas on a Sunday: the Monday is taken.
  ['2022-12-26', 'Boxing Day'],
  ['2022-12-27', 'Christmas Day (observed)'],
  ['2022-12-28', null],
  ['tomorrow', null],
])('%s is %s', (date, name) => {
  expect(kenyaHoliday(date)).toBe(name)
})
