import readerAddress from 'zxing-wasm/reader/zxing_reader.wasm?url'
import { codeFor } from '../lateCode'

/** iPhones with iOS 15 refuse WebAssembly to every page with a content policy. */
function runsWebAssembly() {
  try {
    return Boolean(new WebAssembly.Module(new Uint8Array([0, 97, 115, 109, 1, 0, 0, 0])))
  } catch {
    return false
  }
}

async function loadReaders() {
  if (!runsWebAssembly()) {
    const { BarcodeDetector } = await codeFor(() => import('qr/decode.js'))
    const qr = new BarcodeDetector()
    return { qr, all: qr }
  }
  const { BarcodeDetector, prepareZXingModule } = await codeFor(() => import('barcode-detector/ponyfill'))
  // The package would fetch its reader from a foreign host.
  prepareZXingModule({ overrides: { locateFile: () => readerAddress } })
  return {
    qr: new BarcodeDetector({ formats: ['qr_code'] }),
    all: new BarcodeDetector({
      formats: ['qr_code', 'code_128', 'code_39', 'ean_13', 'ean_8', 'upc_a', 'itf', 'data_matrix', 'pdf417'],
    }),
  }
}
let readers: ReturnType<typeof loadReaders> | undefined

function forget(reason: unknown): never {
  readers = undefined
  throw reason
}

/** The text of the first code in a picture, if it shows one. */
export async function readCode(
  picture: Blob | HTMLVideoElement,
  onlyQr: boolean,
): Promise<string | undefined> {
  readers ??= loadReaders().catch(forget)
  const { qr, all } = await readers
  const codes = await (onlyQr ? qr : all).detect(picture)
  return codes.find(({ rawValue }) => rawValue)?.rawValue
}
