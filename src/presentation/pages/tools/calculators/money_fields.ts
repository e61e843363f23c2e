import { exactNumber } from '@/presentation/models/fields'

export const yuan = (label: string, start?: string, min = 0.01, max = 1_000_000_000) =>
  exactNumber(label, { unit: '元', min, max, start })

export const percent = (label: string, max: number, start?: string, min = 0) =>
  exactNumber(label, { unit: '%', min, max, start })
