export async function photoFile(uri: string): Promise<Blob> {
  const picture = await (await fetch(uri)).blob()
  return new File([picture], 'photo.jpg', { type: 'image/jpeg' })
}
