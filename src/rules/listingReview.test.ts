import { isReviewReason, listingReviewChecks } from './listingReview'

const upload = (kind: string, status: 'accepted' | 'pending' | 'rejected', note?: string) => ({
  kind,
  status,
  note,
})

const checksOf = (listing: Partial<Parameters<typeof listingReviewChecks>[0]>) =>
  listingReviewChecks({ photos: 40, documents: [], ...listing })

test.each([
  ['car', 7, 'You have 7 of the 8 needed — add 1 more clear, well-lit photo of the real place.'],
  ['car', 5, 'You have 5 of the 8 needed — add 3 more clear, well-lit photos of the real place.'],
  ['car', 8, ''],
  [undefined, 4, ''],
] as const)('photos of a %s: %d', (category, photos, fix) => {
  expect(checksOf({ category, photos })).toEqual([
    expect.objectContaining({ code: 'PHOTOS', ok: fix === '', fix }),
  ])
})

describe('the right to let a stay', () => {
  const rightToLet = (...documents: ReturnType<typeof upload>[]) =>
    checksOf({ category: 'stays_house', documents }).find(({ code }) => code === 'RIGHT_TO_LET')

  test('one accepted paper is enough, whatever became of the others', () => {
    expect(rightToLet(upload('title_deed', 'rejected'), upload('lease', 'accepted'))).toEqual({
      code: 'RIGHT_TO_LET',
      ok: true,
      title: 'Proof you may let this place',
      fix: '',
      document: 'lease',
      documentStatus: 'accepted',
    })
  })

  test('without one, the paper that got furthest is shown', () => {
    const rejected = upload('lease', 'rejected', 'blurry')
    expect(rightToLet(rejected)).toMatchObject({
      ok: false,
      documentStatus: 'rejected',
      fix: 'Not accepted: blurry. Upload a clear photo of the whole document.',
    })
    expect(rightToLet(rejected, upload('owner_letter', 'pending'))).toMatchObject({
      document: 'owner_letter',
      documentStatus: 'pending',
    })
    expect(rightToLet(upload('utility_bill', 'accepted'))).toMatchObject({
      ok: false,
      documentStatus: 'missing',
    })
  })
})

test('services need settings, a menu, and the papers of their trade', () => {
  const progress = (listing: Parameters<typeof checksOf>[0]) =>
    checksOf(listing).map(({ code, ok, document }) => [document ?? code, ok])

  expect(
    progress({
      category: 'services_massage',
      serviceSettings: {},
      documents: [upload('therapist_cert', 'rejected'), upload('therapist_cert', 'accepted')],
    }),
  ).toEqual([
    ['PHOTOS', true],
    ['SERVICE_SETTINGS', true],
    ['SERVICE_MENU', false],
    ['business_permit', false],
    ['therapist_cert', true],
  ])
  expect(progress({ category: 'services_hair', menuItems: 1 })).toEqual([
    ['PHOTOS', true],
    ['SERVICE_SETTINGS', false],
    ['SERVICE_MENU', true],
  ])
})

test('aircraft need their operator’s certificate and insurance', () => {
  expect(checksOf({ category: 'aircraft_plane' }).map(({ document }) => document)).toEqual([
    undefined,
    'air_operator_certificate',
    'aircraft_insurance',
  ])
})

test('a reason for sending a listing back is one of the known keys', () => {
  expect(['price', 'PHOTOS', 'toString'].map(isReviewReason)).toEqual([true, false, false])
})
