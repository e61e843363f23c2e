import { PDFDict, PDFName, PDFNumber } from '@cantoo/pdf-lib'
import { entry } from '../../entry'
import type { Words } from '../words'

/** As fonts are called, in full or in short: "W6" and those after it, and Chinese ones made for titles. */
const heavy = /bold|black|heavy|demi(?!-?light)|(cm|sf)b|medi$|\bw[6-9]\b|biaosong|\bfz[xd]bs/i

export function isHeavy(font: string): boolean {
  return heavy.test(font)
}

export function isBold(words: Words | undefined): boolean {
  return words !== undefined && (words.isBold === true || isHeavy(words.font))
}

/** Puts into the names of fonts what else tells that they are bold. */
export function nameWeights(fonts: readonly PDFDict[]): void {
  const all = fonts.flatMap((font) => {
    const descriptor = entry(font, 'FontDescriptor')
    if (!(descriptor instanceof PDFDict)) return []
    const name = entry(descriptor, 'FontName')
    const isDrawn = entry(font, 'Subtype') === PDFName.of('Type3')
    // Parts of a font have a mark before its name, as in "ABCDEF+NotoSansSC-Medium".
    return name instanceof PDFName ? [{ descriptor, name: name.decodeText().replace(/^[A-Z]{6}\+/, ''), isDrawn }] : []
  })
  const embedded = new Set(all.flatMap(({ name, isDrawn }) => (isDrawn ? [] : [name])))
  const regular = new Set(all.flatMap(({ name }) => (/regular|light|normal/i.test(name) ? [familyOf(name)] : [])))
  for (const { descriptor, name, isDrawn } of all) {
    const numberOf = (key: string) => {
      const number = entry(descriptor, key)
      return number instanceof PDFNumber ? number.asNumber() : 0
    }
    const isBold =
      numberOf('FontWeight') >= 600 ||
      (numberOf('Flags') & forceBold) > 0 ||
      // Browsers draw the letters themselves where they had to make a font bolder than it is.
      (isDrawn && embedded.has(name)) ||
      // Some have only this weight, others have it for headings.
      (/medium/i.test(name) && (regular.has(familyOf(name)) || (regular.size > 0 && hasManyWeights.test(name))))
    if (isBold && !isHeavy(name)) descriptor.set(PDFName.of('FontName'), PDFName.of(`${name}-Bold`))
  }
}

const forceBold = 1 << 18

/** Who sets a text in one of these takes their usual weight, and a heavier one for headings beside it. */
const hasManyWeights = /noto|source ?han|pingfang|harmony|misans|puhui/i

/** Its name up to the weight. */
function familyOf(name: string): string {
  return name.replace(/[^a-z]*(medium|regular|light|normal).*/i, '')
}
