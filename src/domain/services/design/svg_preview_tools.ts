import { FormatError } from '@/core/errors'
import { parseReal } from '@/core/number_text'
import { parseXml, type XmlElement, XmlFormatError } from '@/core/xml'
import { countDrawn } from './drawn_elements'

/** More would hold up the page for seconds. */
const mostDrawn = 300_000

export interface SvgDocumentInfo {
  readonly source: string
  /** As the root declares them. */
  readonly width?: number
  readonly height?: number
}

/** Whether a text is a picture that can be shown without running or fetching anything. */
export function validate(source: string): SvgDocumentInfo {
  if (source.trim() === '') throw new FormatError('请输入 SVG 源代码')
  const { root } = parsed(source)
  if (localName(root.name) !== 'svg') throw new FormatError('根节点必须是 <svg>')
  const elements = allElements(root)
  if (elements.some(({ name }) => localName(name) === 'script')) {
    throw new FormatError('为保证本地预览安全，不支持 <script> 节点')
  }
  for (const { attributes } of elements) {
    for (const [name, value] of attributes) {
      if (localName(name).startsWith('on')) throw new FormatError('不支持 SVG 事件属性')
      if (localName(name) === 'href' && /^\s*(?:https?:|\/\/)/i.test(value)) {
        throw new FormatError('不支持引用外部网络资源')
      }
    }
  }
  if (countDrawn(elements) > mostDrawn) throw new FormatError('SVG 中重复引用的图形过多，无法预览')
  return { source, width: length(root, 'width'), height: length(root, 'height') }
}

function parsed(source: string) {
  try {
    return parseXml(source)
  } catch (error) {
    throw error instanceof XmlFormatError ? new FormatError(`SVG XML 格式错误：${error.reason}`) : error
  }
}

function allElements(element: XmlElement): XmlElement[] {
  const inside = element.children.filter((child): child is XmlElement => child.kind === 'element')
  return [element, ...inside.flatMap(allElements)]
}

/** Without its prefix: "xlink:href" is "href". */
function localName(name: string): string {
  return name.replace(/^[^:]+:/, '').toLowerCase()
}

const pixels: Readonly<Record<string, number>> = {
  '': 1,
  px: 1,
  pt: 4 / 3,
  pc: 16,
  in: 96,
  cm: 96 / 2.54,
  mm: 96 / 25.4,
}

/** In pixels. Undefined where it depends on the page around, as "100%" and "1em" do. */
function length({ attributes }: XmlElement, name: string): number | undefined {
  const text = attributes.get(name)
  if (text === undefined) return undefined
  const unit = /[a-z%]*$/i.exec(text.trim())?.[0] ?? ''
  const value = parseReal(text.trim().slice(0, text.trim().length - unit.length))
  if (value === undefined) throw new FormatError(`SVG 的 ${name} 不是有效的数字：${text}`)
  const perUnit = pixels[unit.toLowerCase()]
  return perUnit && Math.round(1000 * value * perUnit) / 1000
}

/** What pages know without a declaration, and files don't. */
const namespaces: Readonly<Record<string, string>> = {
  svg: 'http://www.w3.org/2000/svg',
  xlink: 'http://www.w3.org/1999/xlink',
}

/** Without them no program draws the picture: one name whose prefix is declared nowhere is enough. */
function missingNamespaces(root: XmlElement): Attributes {
  const names = new Set(allElements(root).flatMap(({ name, attributes }) => [name, ...attributes.keys()]))
  const prefixes = [...names].flatMap((name) => /^(?!xml(?:ns)?:)([^:]+):/.exec(name)?.[1] ?? [])
  const missing = prefixes.filter((prefix) => !names.has(`xmlns:${prefix}`))
  return {
    ...(root.attributes.has('xmlns') || root.name.includes(':') ? {} : { xmlns: namespaces.svg }),
    ...Object.fromEntries(missing.map((prefix) => [`xmlns:${prefix}`, namespaces[prefix] ?? prefix])),
  }
}

/** A picture copied from a page as a file of its own. What is none stays as it was typed. */
export function asFile(typed: string): string {
  // Nothing may stand before an XML declaration.
  const source = typed.trimStart()
  try {
    const { root } = parseXml(source)
    return localName(root.name) === 'svg' ? withAttributes(source, root, missingNamespaces(root)) : typed
  } catch {
    return typed
  }
}

/** The picture as browsers draw it at its own size: with both sides. One that isn't given follows from the view box. */
export function withOwnSize({ source: typed, width, height }: SvgDocumentInfo): string {
  const source = asFile(typed)
  const { root } = parseXml(source)
  const [, , boxWidth = 0, boxHeight = 0] = (root.attributes.get('viewBox') ?? '')
    .trim()
    .split(/[\s,]+/)
    .map(Number)
  const scale = width === undefined ? (height === undefined ? 1 : height / boxHeight) : width / boxWidth
  const usual =
    boxWidth > 0 && boxHeight > 0 ? { width: scale * boxWidth, height: scale * boxHeight } : { width: 300, height: 150 }
  return withAttributes(source, root, {
    ...(width === undefined ? { width: usual.width } : {}),
    ...(height === undefined ? { height: usual.height } : {}),
  })
}

type Attributes = Readonly<Record<string, string | number | undefined>>

/** The same text with these in its root, in the place of those that it has. */
function withAttributes(source: string, root: XmlElement, added: Attributes): string {
  const start = source.indexOf(root.source) + 1 + root.name.length
  const end = source.indexOf('>', start)
  let tag = source.slice(start, end)
  for (const name of Object.keys(added)) tag = tag.replace(new RegExp(`\\s${name}\\s*=\\s*(?:"[^"]*"|'[^']*')`), '')
  const attributes = Object.entries(added).map(([name, value]) => ` ${name}="${value}"`)
  return source.slice(0, start) + attributes.join('') + tag + source.slice(end)
}
