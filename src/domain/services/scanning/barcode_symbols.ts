import { FormatError } from '@/core/errors'
import { withoutWhiteSpace } from '@/core/text'
import { code128 } from './code128'

/** A barcode in modules, the width of its thinnest bar. */
export interface BarcodeSymbol {
  /** Bars and gaps in turn, a digit each. */
  readonly widths: string
  readonly texts: readonly BarcodeText[]
  /** Where bars reach down between the digits. */
  readonly guards?: readonly (readonly [from: number, to: number])[]
  /** Sides on which a digit stands beside the bars. */
  readonly margins?: readonly ('left' | 'right')[]
}

export interface BarcodeText {
  readonly text: string
  /** Centred between these, or beside the bars. */
  readonly from: number
  readonly to: number
  readonly beside?: 'left' | 'right'
}

export type BarcodeFormat = 'code128' | 'ean13' | 'upcA' | 'code39'

interface Symbology {
  readonly name: string
  readonly allowed: string
  /** Characters that it has no bars for. */
  readonly unknown: RegExp
  readonly encode: (data: string) => BarcodeSymbol
  /** How many digits it has, the check digit included. */
  readonly digits?: number
}

const symbologies: Readonly<Record<BarcodeFormat, Symbology>> = {
  code128: { name: 'Code 128', allowed: '英文字母、数字和英文符号', unknown: /[^\0-\x7f]/u, encode: code128 },
  ean13: { name: 'EAN-13', allowed: '数字', unknown: /\D/u, encode: ean13, digits: 13 },
  upcA: { name: 'UPC-A', allowed: '数字', unknown: /\D/u, encode: upcA, digits: 12 },
  code39: {
    name: 'Code 39',
    allowed: '大写字母、数字、空格和 - . $ / + %',
    unknown: /[^\dA-Z \-.$/+%]/u,
    encode: code39,
  },
}

export function encodeBarcode(content: string, format: BarcodeFormat): BarcodeSymbol {
  const { name, allowed, unknown, encode, digits } = symbologies[format]
  // As the digits stand below the bars and on books: "6 901234 567892", "ISBN 978-7-302-42328-7".
  const data = digits ? withoutWhiteSpace(content).replace(/^ISBN:?|[-\u2010-\u2015]/gi, '') : content
  const [strange] = unknown.exec(data) ?? []
  if (strange) throw new FormatError(`${name} 条码不能包含“${strange}”，只能用${allowed}`)
  if (digits && data.length !== digits && data.length !== digits - 1) {
    throw new FormatError(
      `${name} 条码需要 ${digits} 位数字，或不含校验码的 ${digits - 1} 位，现在是 ${data.length} 位`,
    )
  }
  if (!digits) return encode(data)
  const check = checkDigit(data.slice(0, digits - 1))
  const given = data[digits - 1] ?? check
  if (given !== check) throw new FormatError(`${name} 条码的最后一位是校验码，应为 ${check}，不是 ${given}`)
  return encode(data.slice(0, digits - 1) + check)
}

/** The digits count three times and once in turn, the last one three times. */
function checkDigit(digits: string): string {
  const sum = [...digits].reverse().reduce((sum, digit, place) => sum + Number(digit) * (place % 2 ? 1 : 3), 0)
  return String((10 - (sum % 10)) % 10)
}

const digitWidths = ['3211', '2221', '2122', '1411', '1132', '1231', '1114', '1312', '1213', '3112']
/** Which of the six left digits are mirrored tells the digit before them. */
const mirroredDigits = ['', '245', '235', '234', '145', '125', '123', '135', '134', '124']

function ean13(digits: string): BarcodeSymbol {
  return {
    ...productBars(digits),
    guards: [
      [0, 3],
      [45, 50],
      [92, 95],
    ],
    margins: ['left'],
    texts: [{ text: digits.slice(0, 1), from: 0, to: 7, beside: 'left' }, ...[...digits.slice(1)].map(underBars)],
  }
}

function upcA(digits: string): BarcodeSymbol {
  return {
    ...productBars(`0${digits}`),
    guards: [
      [0, 10],
      [45, 50],
      [85, 95],
    ],
    margins: ['left', 'right'],
    texts: [...digits].map((text, place) =>
      place === 0
        ? { text, from: 0, to: 7, beside: 'left' }
        : place === 11
          ? { text, from: 0, to: 7, beside: 'right' }
          : underBars(text, place),
    ),
  }
}

function underBars(text: string, place: number): BarcodeText {
  const from = place < 6 ? 3 + 7 * place : 50 + 7 * (place - 6)
  return { text, from, to: from + 7 }
}

function productBars(digits: string): Pick<BarcodeSymbol, 'widths'> {
  const mirrored = mirroredDigits[Number(digits[0])] ?? ''
  const widths = [...digits.slice(1)].map((digit, place) => {
    const plain = digitWidths[Number(digit)] ?? ''
    return place < 6 && mirrored.includes(String(place)) ? [...plain].reverse().join('') : plain
  })
  return { widths: ['111', ...widths.slice(0, 6), '11111', ...widths.slice(6), '111'].join('') }
}

const letters = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ-. $/+%*'
/** The widths of each letter's bars and gaps: three of the nine are wide. */
const letterWidths =
  `111221211 211211112 112211112 212211111 111221112 211221111 112221111 111211212 211211211 112211211 211112112
  112112112 212112111 111122112 211122111 112122111 111112212 211112211 112112211 111122211 211111122 112111122
  212111121 111121122 211121121 112121121 111111222 211111221 112111221 111121221 221111112 122111112 222111111
  121121112 221121111 122121111 121111212 221111211 122111211 121212111 121211121 121112121 111212121 121121211`.split(
    /\s+/,
  )

function code39(data: string): BarcodeSymbol {
  const written = [...`*${data}*`]
  return {
    // Between two letters there is a thin gap.
    widths: written.map((letter) => `${letterWidths[letters.indexOf(letter)]}1`).join(''),
    texts: written.map((text, place) => ({ text, from: 13 * place, to: 13 * (place + 1) })),
  }
}
