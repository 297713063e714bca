import type { PhotoPlace } from './lostPhoto'

/** A browser keeps the page while it asks for a photo. */
export const withCamera = <Taken>(_: PhotoPlace, take: () => Promise<Taken>) => take()

export const lostPhoto = async () => null
export const cameraOpenedFrom = async () => null
