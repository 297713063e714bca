import { COMPANY_INVITE_TEMPLATE_CSV, parseInviteRows } from './companyInvites'

const emailsIn = (text: string) => parseInviteRows(text).rows.map(({ email }) => email)

test('the sheet offered as a pattern is read whole', () => {
  const { rows, errors } = parseInviteRows(COMPANY_INVITE_TEMPLATE_CSV)
  expect(errors).toEqual([])
  expect(rows).toHaveLength(3)
  expect(rows[0]).toEqual({
    line: 2,
    email: 'amina.otieno@company.example',
    name: 'Amina Otieno',
    department: 'Sales',
    role: 'booker',
    bookingLimitCents: 300_000,
    monthlyLimitCents: 1_500_000,
  })
  expect(rows[2]).toMatchObject({ role: 'admin', bookingLimitCents: null })
})

describe('a list of addresses', () => {
  test('may stand in any arrangement', () => {
    expect(emailsIn('A@x.co, b@x.co;c@x.co\td@x.co\n"e@x.co"')).toEqual(
      ['a', 'b', 'c', 'd', 'e'].map((name) => `${name}@x.co`),
    )
  })

  test('copied from a mail program gives the bare addresses, and no names', () => {
    const { rows, errors } = parseInviteRows('Asha M <Asha@x.co>, "Otieno, Ben" <ben@x.co>')
    expect(rows.map(({ email }) => email)).toEqual(['asha@x.co', 'ben@x.co'])
    expect(errors).toEqual([])
  })

  test('keeps the line numbers of an editor, whatever ends the lines', () => {
    for (const end of ['\n', '\r\n', '\r']) {
      const { rows, errors } = parseInviteRows(
        ['\uFEFF', ' ', 'a@x.co', 'asha', 'A@x.co'].join(end),
      )
      expect(rows).toMatchObject([{ line: 3, email: 'a@x.co', role: 'booker', name: null }])
      expect(errors).toEqual([
        { line: 4, value: 'asha', reason: 'INVALID_EMAIL' },
        { line: 5, value: 'a@x.co', reason: 'DUPLICATE' },
      ])
    }
  })

  test('stops at 500 people, and still names other faults after that', () => {
    const full = Array.from({ length: 501 }, (_, index) => `p${index}@x.co`).join(' ')
    const { rows, errors } = parseInviteRows(`${full} p0@x.co asha`)
    expect(rows).toHaveLength(500)
    expect(errors.map(({ reason }) => reason)).toEqual(['TOO_MANY', 'DUPLICATE', 'INVALID_EMAIL'])
  })
})

describe('a sheet with a header', () => {
  test('needs no address in its first line to be one', () => {
    expect(emailsIn('Email;Name;Role\na@x.co;Asha;booker')).toEqual(['a@x.co'])
    expect(emailsIn('name a@x.co\nb@x.co')).toEqual(['a@x.co', 'b@x.co'])
  })

  test('keeps its columns apart, also around empty cells, other delimiters and quotes', () => {
    const rowOf = (sheet: string) => parseInviteRows(sheet).rows[0]

    expect(rowOf('Name\tEmail\tDept\n\ta@x.co\tSales; Kenya')).toMatchObject({
      name: null,
      email: 'a@x.co',
      department: 'Sales; Kenya',
    })
    expect(rowOf('Work email;Full name\na@x.co;Otieno, Asha')?.name).toBe('Otieno, Asha')
    expect(rowOf('email,name,shoe size\nA M <A@x.co>,"Asha ""Ash"", M",38')).toMatchObject({
      email: 'a@x.co',
      name: 'Asha "Ash", M',
    })
  })

  test('cuts long names between characters', () => {
    const { rows } = parseInviteRows(`email,name\na@x.co,${'😀'.repeat(121)}`)
    expect(rows[0]?.name).toBe('😀'.repeat(120))
  })

  test('names what is wrong with a row: the role first, then limits, then the address', () => {
    const { rows, errors } = parseInviteRows(
      ['email,role,monthly limit', 'bad,Owner,1.2.3', 'bad,,1.2.3', ',,', 'a@x.co,FINANCE,'].join(
        '\n',
      ),
    )
    expect(errors).toEqual([
      { line: 2, value: 'owner', reason: 'INVALID_ROLE' },
      { line: 3, value: 'bad,,1.2.3', reason: 'INVALID_LIMIT' },
      { line: 4, value: '', reason: 'INVALID_EMAIL' },
    ])
    expect(rows).toMatchObject([{ line: 5, role: 'finance' }])
  })

  test.each([
    ['3000', 300_000],
    ['KES 3,000', 300_000],
    ['Ksh. 3,000/-', 300_000],
    ['3,000.50', 300_100],
    ['0', 0],
    ['', null],
    ['none', null],
    ['-500', 'INVALID_LIMIT'],
    ['KES −500', 'INVALID_LIMIT'],
    ['3k', 'INVALID_LIMIT'],
    ['.', 'INVALID_LIMIT'],
    ['a lot', 'INVALID_LIMIT'],
    ['99999999999999999', 'INVALID_LIMIT'],
  ])('reads a limit of "%s" as %s', (typed, expected) => {
    const { rows, errors } = parseInviteRows(`email\tper booking limit\na@x.co\t${typed}`)
    expect(rows[0]?.bookingLimitCents ?? errors[0]?.reason ?? null).toBe(expected)
  })
})
