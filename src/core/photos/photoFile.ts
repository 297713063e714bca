/** A picture on the phone as part of a form, which reads it while it is being sent. */
export const photoFile = async (uri: string): Promise<Blob> =>
  // The phone takes this in place of a file, but has no type for it.
  ({ uri, name: 'photo.jpg', type: 'image/jpeg' }) as unknown as Blob
