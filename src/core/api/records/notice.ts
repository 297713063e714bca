/** One line of somebody’s notifications. */
export type Notice = {
  id: string
  title: string
  body: string
  createdAt: string
  read: boolean
  /** The address in the app that it is about, if any. */
  data: { route?: string }
}

export type Inbox = {
  /** In the order to show them. */
  items: Notice[]
  unread?: number | null
}
