import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import { type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { findUpload } from '../core/uploads'

/** Numbers and web addresses that people have been cheated with. */
const riskyNumbers = new Set(['13800138438', '17000000000', '4001008888', '02195512345'])
export const riskyAddresses = ['free-gift.example', 'lucky-pay.example', 'loan-now.example']

/** What the codes in uploaded pictures say, by the pictures' addresses. */
const codes = new Map<string, string>()

let isReady = false
function prepareReader(): void {
  if (isReady) return
  // without its file the reader would load one from the internet
  const file = createRequire(import.meta.url).resolve('zxing-wasm/reader/zxing_reader.wasm')
  const wasmBinary = new Uint8Array(readFileSync(file)).buffer
  prepareZXingModule({ overrides: { wasmBinary } })
  isReady = true
}

/** Looks up phone numbers and QR codes; one that nobody has reported passes. */
export const fraudChecks: Endpoints = {
  'antifraud/phone': forAnyone(({ need }) => {
    const number = need('file').replace(/[\s-]/g, '').replace(/^\+86/, '')
    if (riskyNumbers.has(number)) throw new Refusal('这个号码有风险')
    return { message: '没有找到风险记录' }
  }),

  'antifraud/qrcode': {
    isPublic: true,
    async prepare({ text, settings }) {
      const file = findUpload(text('file'), settings)
      if (!file || codes.has(text('file'))) return
      prepareReader()
      const [found] = await readBarcodes(readFileSync(file), { formats: ['QRCode'] })
      codes.set(text('file'), found?.text ?? '')
    },
    answer({ need }) {
      const code = codes.get(need('file'))
      if (!code) throw new Refusal('没有读到二维码')
      if (riskyAddresses.some((one) => code.includes(one))) throw new Refusal('这个二维码有风险')
      return { message: '没有找到风险记录' }
    },
  },
}
