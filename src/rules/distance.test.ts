import { distanceMetres } from './distance'

test('distances follow the sphere', () => {
  const nairobi = { lat: -1.2864, lng: 36.8172 }
  const mombasa = { lat: -4.0435, lng: 39.6682 }
  expect(distanceMetres(nairobi, nairobi)).toBe(0)
  expect(distanceMetres({ lat: 0, lng: 36 }, { lat: 1, lng: 36 })).toBeCloseTo(111_195, 0)
  expect(distanceMetres(nairobi, mombasa) / 1000).toBeCloseTo(440, -1)
  expect(distanceMetres({ lat: 45, lng: 0 }, { lat: -45, lng: 180 })).toBeCloseTo(20_015_087, -1)
})
