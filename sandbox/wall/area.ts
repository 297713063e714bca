import type { Area } from '../area'
import { wallCard, wallPageRoutes } from './pageRoutes'
import { allPosts, removePost } from './posts'
import { wallRoutes } from './routes'

export const wall: Area = {
  routes: [wallRoutes],
  pages: [wallPageRoutes],
  forget: ({ world }, person) => {
    for (const { id, authorId, teamId } of allPosts(world)) {
      if (authorId === person.id && !teamId) removePost(world, id)
    }
  },
  card: { id: 'wall', title: 'The wall', content: wallCard },
}
