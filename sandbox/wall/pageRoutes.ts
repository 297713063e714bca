import { Hono, type Context } from 'hono'
import { html } from 'hono/html'

import { bodyOf, choiceIn } from '../http'
import { personField } from '../page/controls'
import { calls, type Html } from '../page/layout'
import { personIn } from '../people/people'
import { setFollow } from '../people/relations'
import { canSignIn } from '../people/seed'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { allPosts, isHidden, postWith, removePost, type StoredPost } from './posts'
import { reportPost, writePost } from './write'

/* What others do on the wall, on the sandbox's page. */

const MOST_SHOWN = 4

const said = (world: World, { authorId, content }: StoredPost) =>
  html`<p><b>${world.people.get(authorId)?.record.full_name}</b><br /><small>${content}</small></p>`

/** Posts that wait for ZUVO's decision, and the latest of those who can sign in. */
function posts(world: World): Html[] {
  const all = allPosts(world).filter(({ about }) => about?.as !== 'repost')
  const hidden = all.filter(isHidden).map((post) => {
    const path = `/sandbox/wall/posts/${post.id}/decide`
    return html`<div id="hidden-${post.id}" class="booking">
      ${said(world, post)}
      <p class="note">Hidden: ${post.reports.size} people have reported it.</p>
      <div class="choices">
        <button class="primary" ${calls(path, { stays: true })}>Leave it</button>
        <button ${calls(path, { stays: false })}>Remove it</button>
      </div>
    </div>`
  })
  const latest = all
    .filter((post) => canSignIn(post.authorId) && !isHidden(post))
    .slice(0, MOST_SHOWN)
    .map((post) => {
      const path = `/sandbox/wall/posts/${post.id}`
      return html`<div id="post-${post.id}" class="booking">
        ${said(world, post)}
        <div class="choices">
          <button ${calls(`${path}/like`)}>Like · ${post.likes.size}</button>
          <button ${calls(`${path}/report`)}>Report · ${post.reports.size}</button>
        </div>
      </div>`
    })
  return [...hidden, ...latest]
}

export const wallCard = (world: World): Html[] => [
  html`<form id="write-post" data-call="/sandbox/wall/posts">
    ${personField(world, 'Who')}
    <label>Says <input name="content" required maxlength="280" data-once /></label>
    <button class="primary">Post</button>
  </form>`,
  html`<form id="follow" data-call="/sandbox/follow">
    ${personField(world, 'Who')} ${personField(world, 'Follows', 'whom')}
    <button class="primary">Follow</button>
  </form>`,
  ...posts(world),
]

export const wallPageRoutes = (sandbox: Sandbox) => {
  const { world } = sandbox
  const postIn = (c: Context) =>
    postWith(world, c.req.param('id') ?? '') ?? refuse(404, 'POST_NOT_FOUND')
  /** The next one who hasn't done it yet, of those who can't sign in. */
  const somebody = (post: StoredPost, done: { has: (id: string) => boolean }): Person =>
    [...world.people.values()].find(
      ({ id }) => !canSignIn(id) && !done.has(id) && id !== post.authorId,
    ) ?? refuse(409, 'VALIDATION_FAILED')

  return new Hono()
    .post('/sandbox/wall/posts', async (c) => {
      const body = await bodyOf(c)
      return c.json({ id: writePost(sandbox, personIn(world, body), body).id }, 201)
    })
    .post('/sandbox/wall/posts/:id/like', (c) => {
      const post = postIn(c)
      post.likes.add(somebody(post, post.likes).id)
      return c.body(null, 204)
    })
    .post('/sandbox/wall/posts/:id/report', (c) => {
      const post = postIn(c)
      reportPost(world, somebody(post, post.reports), post.id, { reason: 'other' })
      return c.body(null, 204)
    })
    .post('/sandbox/wall/posts/:id/decide', async (c) => {
      const post = postIn(c)
      if (choiceIn(await bodyOf(c), 'stays', [true, false])) post.isCleared = true
      else removePost(world, post.id)
      return c.body(null, 204)
    })
    .post('/sandbox/follow', async (c) => {
      const body = await bodyOf(c)
      const [who, whom] = [personIn(world, body), personIn(world, body, 'whom')]
      if (who.id === whom.id) refuse(400, 'VALIDATION_FAILED', { field: 'whom' })
      setFollow(world, who.id, { kind: 'user', id: whom.id }, true)
      return c.body(null, 204)
    })
}
