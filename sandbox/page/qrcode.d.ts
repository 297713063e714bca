/** The little that the sandbox uses of it. */
declare module 'qrcode' {
  export function create(text: string): { modules: { size: number; data: Uint8Array } }
}
