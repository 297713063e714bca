// @ts-check
// Keeps the page as the server would draw it now, and makes the calls of its buttons.

const REFRESH_MS = 1000

/**
 * How the server last drew each item: what has not changed since stays untouched, so that an open
 * menu, a selection or a half-made press survives.
 * @type {Map<string, string>}
 */
const drawn = new Map()
for (const item of Array.from(document.querySelectorAll('[data-live] > *'))) {
  drawn.set(item.id, item.outerHTML)
}

/** @param {Element} shown @param {Element} wanted */
function update(shown, wanted) {
  const items = Array.from(wanted.children)
  const ids = new Set(items.map(({ id }) => id))
  for (const old of Array.from(shown.children)) if (!ids.has(old.id)) old.remove()
  items.forEach((item, place) => {
    const html = item.outerHTML
    const old = shown.children[place]
    if (!old || old.id !== item.id) {
      document.getElementById(item.id)?.remove()
      shown.insertBefore(item, old ?? null)
      item.classList.add('new')
    } else if (drawn.get(item.id) !== html) {
      const hadFocus = old === document.activeElement
      old.replaceWith(item)
      if (hadFocus && item instanceof HTMLElement) item.focus()
    }
    drawn.set(item.id, html)
  })
}

async function refresh() {
  let isLost = false
  try {
    const reply = await fetch(location.pathname)
    isLost = !reply.ok
    const page = new DOMParser().parseFromString(await reply.text(), 'text/html')
    for (const wanted of Array.from(page.querySelectorAll('[data-live]'))) {
      const shown = document.getElementById(wanted.id)
      if (shown) update(shown, wanted)
    }
  } catch {
    isLost = true
  }
  document.querySelector('.lost')?.toggleAttribute('hidden', !isLost)
}

/** @param {string} path @param {string} body */
const post = (path, body) =>
  fetch(path, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body,
  }).catch(() => null)

/** @param {string} path @param {string} body */
async function call(path, body) {
  const reply = await post(path, body)
  await refresh()
  return reply?.ok ?? false
}

/** @param {HTMLElement} button @param {string} text */
async function copy(button, text) {
  if (navigator.clipboard) {
    await navigator.clipboard.writeText(text)
  } else {
    // Over plain http from another machine there is no clipboard, only this old way.
    const field = document.createElement('input')
    field.value = text
    document.body.append(field)
    field.select()
    document.execCommand('copy')
    field.remove()
  }
  button.classList.add('copied')
  setTimeout(() => button.classList.remove('copied'), 1500)
}

document.addEventListener('click', ({ target }) => {
  const button = target instanceof Element ? target.closest('button') : null
  if (!button) return
  const { call: path, body = '{}', ask, copy: text } = button.dataset
  if (text) void copy(button, text)
  if (path && (!ask || confirm(ask))) void call(path, body)
  if ('close' in button.dataset) {
    // Only a page that another one opened may close itself.
    window.close()
    document.querySelector('.closed')?.removeAttribute('hidden')
  }
})

/** @param {HTMLFormElement} form */
function valuesOf(form) {
  /** @type {Record<string, unknown>} */
  const values = {}
  new FormData(form).forEach((value, name) => {
    const field = form.elements.namedItem(name)
    const isJson = field instanceof HTMLElement && 'json' in field.dataset
    if (value !== '') values[name] = isJson ? JSON.parse(String(value)) : value
  })
  return values
}

document.addEventListener('submit', async (event) => {
  const form = event.target
  if (!(form instanceof HTMLFormElement) || !form.dataset.call) return
  event.preventDefault()
  let isSent = false
  try {
    isSent = await call(form.dataset.call, JSON.stringify(valuesOf(form)))
    // What was said isn’t said again.
    const said = isSent ? form.querySelector('input[data-once]') : null
    if (said instanceof HTMLInputElement) said.value = ''
  } catch {
    // The payload is no JSON.
  }
  form.dataset.result = isSent ? 'Sent' : 'Not sent: check the fields'
  setTimeout(() => delete form.dataset.result, 3000)
})

/** Servers are told of typing now and then, not of each letter. */
const TYPING_MS = 2000
let toldAt = 0

document.addEventListener('input', ({ target }) => {
  const form = target instanceof HTMLInputElement ? target.form : null
  const path = form?.dataset.typing
  if (!path || Date.now() - toldAt < TYPING_MS) return
  toldAt = Date.now()
  void post(path, JSON.stringify(valuesOf(form)))
})

async function keepFresh() {
  if (!document.hidden) await refresh()
  setTimeout(keepFresh, REFRESH_MS)
}

void keepFresh()
