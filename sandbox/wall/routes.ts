import { Hono, type Context } from 'hono'

import type { PostThread } from '@/core/api/records/post'

import { bodyOf } from '../http'
import { AS_PICTURE, isFrame } from '../listings/pictures/paths'
import { follows, followersOf } from '../people/relations'
import { adultCaller } from '../people/sight'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { findableTeams } from '../teams/teams'
import { feedOf, newSince, pageOf, tagPage, tagsFor } from './feeds'
import { drawPosted } from './pictures'
import { postsAbout, postsSeenBy, postWith } from './posts'
import { suggest } from './suggest'
import { postsFor } from './view'
import {
  deletePost,
  editPost,
  postFor,
  reportPost,
  setRepost,
  subjectFor,
  writePost,
} from './write'

const tabIn = (c: Context) => (c.req.query('tab') === 'following' ? 'following' : 'all')

export const wallRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const reader = adultCaller(caller)

  return new Hono()
    .get('/wall/suggest', (c) => c.json(suggest(world, caller(c), c.req.query())))

    .get('/wall/feed', (c) => {
      const person = reader(c)
      const posts = feedOf(world, person, tabIn(c))
      return c.json(pageOf(world, person, posts, c.req.query('before')))
    })
    .get('/wall/feed/new', (c) => {
      const person = reader(c)
      const posts = feedOf(world, person, tabIn(c))
      return c.json({ count: newSince(posts, person, c.req.query('since') ?? '') })
    })

    .get('/wall/tags', (c) => c.json({ items: tagsFor(world, reader(c), c.req.query('q')) }))
    .get('/wall/tags/:tag', (c) =>
      c.json(tagPage(world, reader(c), c.req.param('tag'), c.req.query('before'))),
    )
    .get('/wall/teams/:id', (c) => {
      const person = reader(c)
      const team = findableTeams(world).find(({ id }) => id === c.req.param('id'))
      if (!team) return refuse(404, 'TEAM_NOT_FOUND')
      const posts = postsSeenBy(world, person).filter(({ teamId }) => teamId === team.id)
      const whom = { kind: 'team', id: team.id } as const
      return c.json({
        posts: pageOf(world, person, posts, c.req.query('before')),
        followers: followersOf(world, whom).length,
        iFollow: follows(world, person.id, whom),
      })
    })

    .get('/media/posts/:scene/:id/:file', (c) => {
      const post = postWith(world, c.req.param('id'))
      const frame = c.req.param('file').replace(/\.svg$/, '')
      const picture = post && isFrame(frame) && drawPosted(c.req.param('scene'), post, frame)
      return picture ? c.body(picture, 200, AS_PICTURE) : refuse(404, 'NOT_FOUND')
    })

    .post('/wall/posts', async (c) => {
      const person = reader(c)
      const post = writePost(sandbox, person, await bodyOf(c))
      return c.json(postsFor(world, person).view(post), 201)
    })
    .get('/wall/posts/:id', (c) => {
      const person = reader(c)
      const post = postFor(world, person, c.req.param('id'))
      const { seen, view, viewSubject } = postsFor(world, person)
      const replies = postsAbout(seen, post.id, 'reply').reverse()
      return c.json({
        post: view(post),
        replies: replies.map(view),
        answered: post.about?.as === 'reply' ? viewSubject(post) : null,
      } satisfies PostThread)
    })
    .patch('/wall/posts/:id', async (c) => {
      const person = reader(c)
      editPost(world, person, c.req.param('id'), await bodyOf(c))
      return c.body(null, 204)
    })
    .delete('/wall/posts/:id', (c) => {
      deletePost(world, reader(c), c.req.param('id'))
      return c.body(null, 204)
    })

    .on(['POST', 'DELETE'], '/wall/posts/:id/like', (c) => {
      const person = reader(c)
      const { likes } = subjectFor(world, person, c.req.param('id'))
      if (c.req.method === 'POST') likes.add(person.id)
      else likes.delete(person.id)
      return c.json({ likeCount: likes.size })
    })
    .on(['POST', 'DELETE'], '/wall/posts/:id/repost', (c) => {
      const person = reader(c)
      const subject = subjectFor(world, person, c.req.param('id'))
      setRepost(world, person, subject.id, c.req.method === 'POST')
      return c.json({ repostCount: postsFor(world, person).view(subject).repostCount })
    })
    .post('/wall/posts/:id/report', async (c) => {
      const person = reader(c)
      reportPost(world, person, c.req.param('id'), await bodyOf(c))
      return c.body(null, 204)
    })
}
