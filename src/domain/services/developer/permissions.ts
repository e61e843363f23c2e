import { FormatError } from '@/core/errors'

/** Three digits from 0 to 7 read as one decimal number: 7, 5 and 5 give 755. */
export function chmod(owner: number, group: number, other: number): number {
  if ([owner, group, other].some((digit) => digit < 0 || digit > 7)) throw new FormatError('权限值必须在 0 到 7 之间')
  return owner * 100 + group * 10 + other
}

/** 755 → "rwxr-xr-x" */
export function chmodSymbolic(mode: number): string {
  if (!/^[0-7]{1,3}$/.test(String(mode))) throw new FormatError('权限值无效')
  return Array.from(String(mode).padStart(3, '0'), Number)
    .map((digit) => `${digit & 4 ? 'r' : '-'}${digit & 2 ? 'w' : '-'}${digit & 1 ? 'x' : '-'}`)
    .join('')
}
