import { openInTabs } from '@/core/nav/openInTabs'
import { ask } from '@/core/ui/dialog'

type Told = { title: string; message: string }

/** Tells that something stands on the wall now, and leads there. */
export async function offerPost(id: string, told: Told): Promise<void> {
  const answer = await ask({
    ...told,
    buttons: [
      { key: 'ok', label: 'OK', style: 'cancel' },
      { key: 'view', label: 'View post' },
    ],
  })
  if (answer === 'view') openInTabs({ pathname: '/post/[id]', params: { id } })
}
