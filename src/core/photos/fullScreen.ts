/*
 * Photos to be looked at closely. Pinching takes a megabyte of code, so this loads when somebody first
 * opens one, and only from here: a browser loads at once what several such parts share.
 */
export { PhotoGallery } from './PhotoGallery'
export { PhotoViewer } from './PhotoViewer'
