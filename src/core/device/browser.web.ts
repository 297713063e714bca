import { ErrorForPeople } from '@/core/errorForPeople'

const LOOK_EVERY_MS = 300

/** The page's address, once it is one of ours; a page from elsewhere keeps it to itself. */
function addressOf(page: Window): string {
  try {
    return page.location.href
  } catch {
    return ''
  }
}

export async function openBrowser(url: string, returnTo?: string): Promise<void> {
  const page = window.open(url, '_blank')
  if (!page) throw new ErrorForPeople('The browser did not let a page open.')
  await new Promise<void>((resolve) => {
    const look = setInterval(() => {
      if (returnTo && addressOf(page).startsWith(returnTo)) page.close()
      if (!page.closed) return
      clearInterval(look)
      resolve()
    }, LOOK_EVERY_MS)
  })
}
