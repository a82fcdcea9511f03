import { BarcodeDetector, prepareZXingModule } from 'barcode-detector/ponyfill'
import readerAddress from 'zxing-wasm/reader/zxing_reader.wasm?url'

// The package would fetch its reader from a foreign host.
prepareZXingModule({ overrides: { locateFile: () => readerAddress } })

const qr = new BarcodeDetector({ formats: ['qr_code'] })
const all = new BarcodeDetector({
  formats: ['qr_code', 'code_128', 'code_39', 'ean_13', 'ean_8', 'upc_a', 'itf', 'data_matrix', 'pdf417'],
})

/** The text of the first code in a picture, if it shows one. */
export async function readCode(
  picture: Blob | HTMLVideoElement,
  onlyQr: boolean,
): Promise<string | undefined> {
  const codes = await (onlyQr ? qr : all).detect(picture)
  return codes.find(({ rawValue }) => rawValue)?.rawValue
}
