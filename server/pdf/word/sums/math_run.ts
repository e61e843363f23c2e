/*
 * Builds formulas of the docx library out of fractions, roots and signs with conditions. partOf
 * chooses the element for one formula and partsOf fills its sides from words; they call each
 * other, so a root may stand in a fraction and the other way round. The text of the words ends up
 * in SizedRun, which carries size and colour. The library's Math is renamed so that Math.abs stays
 * the global one.
 */
import {
  BuilderElement,
  type IRunOptions,
  Math as MathBlock,
  type MathComponent,
  MathFraction,
  MathLimitLower,
  MathLimitUpper,
  MathRadical,
  MathRun,
  MathSubScript,
  MathSuperScript,
} from 'docx'
import { withUsualLetters } from '../texts/plain_characters'
import { type Formula, largestOf, type Words } from '../words'

/** Word's own fractions, roots and arrows with conditions, in which numbers can be changed. */
export function mathRun(formula: Formula, style: IRunOptions): MathBlock {
  return new MathBlock({ children: [partOf(formula, style)] })
}

function partOf(formula: Formula, style: IRunOptions): MathComponent {
  if ('above' in formula) {
    return new MathFraction({ numerator: partsOf(formula.above, style), denominator: partsOf(formula.below, style) })
  }
  if ('sign' in formula) {
    const sign = new SizedRun(formula.sign, style, true)
    const { over, under } = formula
    // The lower limit is made first and the upper one wraps it. With neither, the bare sign is
    // left.
    const lower = under.length > 0 ? new MathLimitLower({ children: [sign], limit: partsOf(under, style) }) : sign
    return over.length > 0 ? new MathLimitUpper({ children: [lower], limit: partsOf(over, style) }) : lower
  }
  const { under, degree } = formula
  return new MathRadical({
    children: partsOf(under, style),
    ...(degree && { degree: [new SizedRun(degree, style)] }),
  })
}

/** A part of a formula in the size of the text around it: the library's own have none. */
class SizedRun extends MathRun {
  constructor(text: string, { size, color }: IRunOptions, isPlain = false) {
    super(withUsualLetters(text))
    const property = (name: string, val: unknown) =>
      new BuilderElement({ name, attributes: { val: { key: 'w:val', value: String(val) } } })
    const font = { ascii: { key: 'w:ascii', value: 'Cambria Math' }, other: { key: 'w:hAnsi', value: 'Cambria Math' } }
    const properties = [
      new BuilderElement({ name: 'w:rFonts', attributes: font }),
      ...(color ? [property('w:color', color)] : []),
      property('w:sz', size),
    ]
    // Each unshift goes to the front, so the order here is the reverse of that in the file:
    // "m:rPr" has to come first, then "w:rPr", then the text.
    this.root.unshift(new BuilderElement({ name: 'w:rPr', children: properties }))
    // Else "=" without its sides is a fault for some programs.
    if (isPlain)
      this.root.unshift(new BuilderElement({ name: 'm:rPr', children: [new BuilderElement({ name: 'm:nor' })] }))
  }
}

function partsOf(words: readonly Words[], style: IRunOptions): MathComponent[] {
  const { y, size } = largestOf(words)
  const parts: MathComponent[] = []
  let text = ''
  const end = (length = text.length) => {
    if (length > 0) parts.push(new SizedRun(text.slice(0, length), style))
    text = text.slice(length)
  }
  for (const part of words) {
    // Gathered text is written first, or it would land behind the formula. The formula stands for
    // the word, whose own text is dropped.
    if (part.formula) {
      end()
      parts.push(partOf(part.formula, style))
      continue
    }
    const rise = y - part.y
    const isMoved = part.size < 0.9 * size && Math.abs(rise) > 0.08 * size
    // What is raised belongs to the number or letter before it.
    const base = /(\([^()]*\)|\d+|\S)$/u.exec(text)
    // In "2(a+b)" a raised 2 finds the bracket at index 1, so the first 2 becomes a run of its own
    // and "(a+b)" the base. Straight after a formula or another script no text is left, and that
    // last part is the base. A moved word with nothing before it stays plain text.
    if (isMoved && (base ?? parts.length)) {
      end(base?.index)
      end()
      const [children, script] = [parts.splice(-1), [new SizedRun(part.text.trim(), style)]]
      parts.push(
        rise > 0
          ? new MathSuperScript({ children, superScript: script })
          : new MathSubScript({ children, subScript: script }),
      )
    } else text += part.text.trim()
  }
  end()
  return parts
}
