import type { PhotoPlace, PhotoSource } from './lostPhotos'

/** A browser keeps the page while it asks for a photo. */
export const awayFor = <Taken>(_: PhotoPlace, __: PhotoSource, take: () => Promise<Taken>) => take()

export const lostPhotos = async () => null
export const leftFrom = async () => null
