import type { XmlElement } from '@/core/xml'

/**
 * How many elements of a picture a browser draws, each as often as others refer to it: twelve lines can stand for billions,
 * and the page hangs while it draws them.
 */
export function countDrawn(elements: readonly XmlElement[]): number {
  const byId = new Map(elements.map((element) => [element.attributes.get('id'), element]))
  const rules = referencesInStyles(elements)
  const counts = new Map<XmlElement, number>()
  const count = (element: XmlElement | undefined): number => {
    if (!element || /gradient$/i.test(element.name)) return 0
    const known = counts.get(element)
    if (known !== undefined) return known
    // What refers to itself isn't drawn.
    counts.set(element, 0)
    const inside = element.children.filter((child): child is XmlElement => child.kind === 'element')
    const referred = [
      ...referencesOf(element),
      ...selectorsOf(element).flatMap((selector) => rules.get(selector) ?? []),
    ]
    const drawn = [...inside, ...referred.map((id) => byId.get(id))].reduce((sum, other) => sum + count(other), 1)
    counts.set(element, drawn)
    return drawn
  }
  return count(elements[0])
}

function referencesOf({ attributes }: XmlElement): string[] {
  return [...attributes].flatMap(([name, value]) =>
    /(?:^|:)href$/.test(name) && value.startsWith('#') ? value.slice(1) : idsIn(value),
  )
}

/** As in "fill: url(#pattern)". */
function idsIn(style: string): string[] {
  return Array.from(style.matchAll(/url\(\s*["']?#([^"')\s]+)/gi), ([, id = '']) => id)
}

function selectorsOf({ name, attributes }: XmlElement): string[] {
  const classes = (attributes.get('class') ?? '').split(/\s+/).filter(Boolean)
  return ['*', name, `#${attributes.get('id')}`, ...classes.map((name) => `.${name}`)]
}

/** What the rules of style sheets refer to, by each name in their selectors. */
function referencesInStyles(elements: readonly XmlElement[]): ReadonlyMap<string, readonly string[]> {
  const found = new Map<string, string[]>()
  const sheets = elements.filter(({ name }) => /(?:^|:)style$/.test(name)).flatMap(({ children }) => children)
  for (const sheet of sheets) {
    if (sheet.kind === 'element') continue
    for (const [, selectors = '', declarations = ''] of sheet.text.matchAll(/(?<![^{}])([^{}]*)\{([^{}]*)\}/g)) {
      const ids = idsIn(declarations)
      if (ids.length === 0) continue
      for (const selector of selectors.match(/[.#]?[\w-]+|\*/g) ?? []) {
        found.set(selector, [...(found.get(selector) ?? []), ...ids])
      }
    }
  }
  return found
}
