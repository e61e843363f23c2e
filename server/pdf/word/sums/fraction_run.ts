/*
 * Turns the words above and below a fraction line into a formula of the docx library, each half by
 * way of partsOf. Plain words gather in one text, which is cut only where a smaller word off the
 * line becomes a script of what precedes it. The library's Math is imported under another name so
 * that Math.abs below stays the global one.
 */
import {
  BuilderElement,
  Math as Formula,
  type IRunOptions,
  type MathComponent,
  MathFraction,
  MathRun,
  MathSubScript,
  MathSuperScript,
} from 'docx'
import { withUsualLetters } from '../texts/plain_characters'
import { type Fraction, largestOf, type Words } from '../words'

/** Word's own fraction, in which numbers can be changed. */
export function fractionRun({ above, below }: Fraction, style: IRunOptions): Formula {
  return new Formula({
    children: [new MathFraction({ numerator: partsOf(above, style), denominator: partsOf(below, style) })],
  })
}

/** A part of a formula in the size of the text around it: the library's own have none. */
class SizedRun extends MathRun {
  constructor(text: string, { size, color }: IRunOptions) {
    super(withUsualLetters(text))
    const property = (name: string, val: unknown) =>
      new BuilderElement({ name, attributes: { val: { key: 'w:val', value: String(val) } } })
    const font = { ascii: { key: 'w:ascii', value: 'Cambria Math' }, other: { key: 'w:hAnsi', value: 'Cambria Math' } }
    const properties = [
      new BuilderElement({ name: 'w:rFonts', attributes: font }),
      ...(color ? [property('w:color', color)] : []),
      property('w:sz', size),
    ]
    // The constructor of the library has already put the text in, and the properties of a run must
    // stand before it.
    this.root.unshift(new BuilderElement({ name: 'w:rPr', children: properties }))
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
    const rise = y - part.y
    const isMoved = part.size < 0.9 * size && Math.abs(rise) > 0.08 * size
    // What is raised belongs to the number or letter before it.
    const base = /(\d+|\S)$/u.exec(text)
    // After "3v" a lowered 0 finds "v" at index 1, so "3" becomes a run of its own and "v" the
    // base. A raised 2 after that finds no text left and takes the last part, v with its 0. With
    // nothing before it, a moved word stays plain text.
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
