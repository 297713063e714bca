import type { Dice } from '../../dice'
import type { Light } from '../light'

/** What a picture is drawn from. */
export type View = {
  /** The place's name, which often says what is to be seen: "Red saloon", "Tennis court". */
  title: string
  /** Falls the same way in all photos of a place: its walls, its colours. */
  own: Dice
  /** Falls anew in every photo: the hour, where the photographer stood. */
  dice: Dice
  light: Light
}

/** Gives the drawing itself, without the frame around it. */
export type Scene = (view: View) => string
