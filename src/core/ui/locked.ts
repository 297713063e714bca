import { createContext } from 'react'

/**
 * Keeps all fields and buttons inside as they are: `<Locked value={busy}>`. For a form whose page goes
 * once it is sent, with whatever was changed meanwhile.
 */
export const Locked = createContext(false)
