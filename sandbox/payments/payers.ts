import { newId } from '../ids'
import { refuse } from '../refusal'
import type { CardPage, Prompt, PromptAnswer, World } from '../world'

/** How long a prompt is left alone before it is answered with the right PIN. */
export const PROMPT_PATIENCE_MS = 5000

export function sendPrompt(
  world: World,
  { phone, amountCents, purpose }: Pick<Prompt, 'phone' | 'amountCents' | 'purpose'>,
): Prompt {
  const prompt: Prompt = {
    id: newId(),
    at: world.now(),
    phone,
    amountCents,
    purpose,
    status: 'open',
  }
  world.prompts.push(prompt)
  return prompt
}

export function answerPrompt(world: World, prompt: Prompt, answer: PromptAnswer) {
  if (prompt.status === 'answered') refuse(409, 'ALREADY_ANSWERED')
  Object.assign(prompt, { status: 'answered', answer })
  for (const listener of world.onPromptAnswered) listener(prompt)
}

/** Pays what nobody has answered for a while, so that trying the app needs no second hand. */
export function answerLeftAlone(world: World) {
  if (world.controls.promptsWait) return
  const sentBefore = world.now() - PROMPT_PATIENCE_MS
  for (const prompt of world.prompts) {
    if (prompt.status === 'open' && prompt.at <= sentBefore) answerPrompt(world, prompt, 'paid')
  }
}

/** Its address, from the server's origin, is `/sandbox/card/` and its id. */
export function openCardPage(
  world: World,
  { amountCents, purpose }: Pick<CardPage, 'amountCents' | 'purpose'>,
): CardPage {
  const page: CardPage = { id: newId(), at: world.now(), amountCents, purpose, status: 'open' }
  world.cardPages.set(page.id, page)
  return page
}

export function answerCard(world: World, page: CardPage, answer: 'paid' | 'declined') {
  if (page.status === 'answered') refuse(409, 'ALREADY_ANSWERED')
  Object.assign(page, { status: 'answered', answer })
  for (const listener of world.onCardAnswered) listener(page)
}
