/**
 * A photo’s width by its height, as a post shows it: very wide and very tall ones lose their ends, so
 * that no post fills the screen.
 */
export const shapeOf = ({ width, height }: { width?: number; height?: number }) =>
  width && height ? Math.min(1.8, Math.max(0.6, width / height)) : 4 / 3
