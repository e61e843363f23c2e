import { toHex } from '@/core/bytes'
import { FormatError } from '@/core/errors'
import { secureBytes } from '@/core/secure_random'
import { distinctTexts } from './distinct_texts'

export type MacAddressKind = 'unicast' | 'multicast'
export type MacAdministration = 'locallyAdministered' | 'universallyAdministered'
export type MacAddressFormat = 'colon' | 'hyphen' | 'ciscoDot' | 'plain'

interface MacAddressOptions {
  readonly administration: MacAdministration
  readonly count: number
  readonly format: MacAddressFormat
  readonly kind: MacAddressKind
  readonly uppercase: boolean
}

/** Different addresses, random but for the two bits that tell their kind. */
export function generate({ administration, count, format, kind, uppercase }: MacAddressOptions): string[] {
  if (count < 1 || count > 100) throw new FormatError('生成数量必须在 1 到 100 之间')
  const flags = (kind === 'multicast' ? 1 : 0) | (administration === 'locallyAdministered' ? 2 : 0)
  const draw = () => {
    const bytes = secureBytes(6)
    bytes[0] = ((bytes[0] ?? 0) & 0xfc) | flags
    return formatMac(bytes, format, uppercase)
  }
  return distinctTexts(count, draw, '随机地址生成失败，请重试')
}

const groups: Readonly<Record<MacAddressFormat, readonly [digits: number, separator: string]>> = {
  colon: [2, ':'],
  hyphen: [2, '-'],
  ciscoDot: [4, '.'],
  plain: [12, ''],
}

export function formatMac(bytes: Uint8Array, format: MacAddressFormat, uppercase: boolean): string {
  const [digits, separator] = groups[format]
  const hex = uppercase ? toHex(bytes).toUpperCase() : toHex(bytes)
  return hex.match(new RegExp(`.{${digits}}`, 'g'))?.join(separator) ?? ''
}
