import { CIRCLES, PASSWORD, PEOPLE } from './people/seed'
import { createSandbox } from './sandbox'
import { serveSandbox } from './served'

/** Everybody's number to type, their name and what they are good for. */
function whoCanSignIn() {
  const nameWidth = Math.max(...PEOPLE.map(({ record }) => record.full_name.length))
  return CIRCLES.flatMap(({ name, people }) => [
    `\n  ${name}`,
    ...people.map(
      ({ phone, record, about }) =>
        `  ${phone.replace('+254', '0')}  ${record.full_name.padEnd(nameWidth)}  ${about}`,
    ),
  ]).join('\n')
}

void serveSandbox(createSandbox()).then((url) =>
  console.log(`
The sandbox stands in for the ZUVO server. Codes, mails and M-Pesa prompts that it
sends are at ${url}

Who can sign in, each with the password ${PASSWORD}:
${whoCanSignIn()}
`),
)
