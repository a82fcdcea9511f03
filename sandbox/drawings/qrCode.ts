import { encodeQR } from 'qr'

/** A QR code on its own white ground. */
export const qrCode = (text: string) =>
  encodeQR(text, 'svg', { border: 2 }).replace('<path', '<rect width="100%" height="100%" fill="#fff"/><path')
