import { trim, trimEnd, trimStart } from '@/core/text'

/** What the command `tree` draws before a name: lines or plain characters, with common or no-break spaces. */
const indentation = /^(?:[│|](?:[ \u00a0]{3}|$)|[ \u00a0]{4})*/
const marker = /^(?:[├└]──|[|`]--)(?:[ \u00a0]|$)/
/** The last line of its output. */
const counts = /^\d+ director(?:y|ies)(?:, \d+ files?)?$/

/** What Windows writes above its trees. */
const headings = /^(?:(?:卷 .* 的)?文件夹 PATH 列表|卷序列号为|Folder PATH listing|Volume serial number is).*$/gm

/** What people write behind a name to explain it, and where a link leads. */
const comment = /(?<!\s)(?:\s{2,}#|\s+(?:#\s|\/\/|←|<-|->\s|→)).*$/gm
/** Sizes and rights, and the pictures that assistants like. */
const beforeName = /^(?:\[[^\]]*\] {2}|\p{Extended_Pictographic}\ufe0f? )/u

/** A list of Markdown. */
function withoutBullets(tree: string): string {
  return /^[^\S\n]*(?![-*+•] )\S/m.test(tree) ? tree : tree.replace(/^([^\S\n]*)[-*+•] /gm, '$1')
}

/** Drawn by hand or by an assistant: "├─ name", with three signs for each level. */
function withWideSteps(tree: string): string {
  if (!/[├└]─ /.test(tree)) return tree
  return tree
    .replace(/^(?:│ {2}| {3})+(?=[│├└])/gm, (indent) => indent.replace(/.../g, '$& '))
    .replace(/([├└])─ /g, '$1── ')
}

/** Windows draws "+---name" and "\\---name" when asked for plain characters, code editors " ┃ ┗ 📜name". */
function withUsualLines(tree: string): string {
  const usual = tree.replace(/^((?:[| ] {3})*)([+\\])---(?=[^-])/gm, (_, indent: string, sign: string) => {
    return `${indent}${sign === '+' ? '├' : '└'}───`
  })
  if (!/^ [┃┣┗]/m.test(usual)) return usual
  return usual.replace(/^((?: [┃┣┗ ])+ )?(?:📦|📂|📜)/gmu, (_, lines = '') => ' '.repeat(lines.length))
}

/**
 * The command `tree` of Windows draws "├─" and "│  " where its console is Chinese, and "├───" elsewhere; files have no
 * line of their own.
 */
function asElsewhere(tree: string): string {
  if (!/[├└]─(?:──)?[^─ ]/.test(tree)) return tree
  const isNarrow = /[├└]─[^─]/.test(tree)
  return tree
    .replace(headings, '')
    .replace(/^[A-Z]:\.$/m, '.')
    .replace(/^(?:│ {2,3}| {4})+/gm, (indent) => (isNarrow ? indent.replace(/│ {2}/g, '│   ') : indent))
    .replace(/([├└])─(?:──)?(?=[^─ ])/g, '$1── ')
}

/** One path for each folder and file of a drawn or indented tree, in its order. */
export function directoryTreeToPaths(tree: string, separator: string): string[] {
  const paths: string[] = []
  const parents: string[] = []
  const lines = asElsewhere(withWideSteps(withoutBullets(withUsualLines(tree.replace(comment, '')))))
  const isDrawn = /[├└]|[|`]--/.test(lines)
  const widths: number[] = []
  for (const rawLine of lines.split(/\r?\n/)) {
    const line = trimEnd(rawLine).replaceAll('\t', '    ')
    const indent = indentation.exec(line)?.[0] ?? ''
    const node = line.slice(indent.length)
    const name = trim(node.replace(marker, '')).replace(beforeName, '')
    if (name === '' || counts.test(trim(line))) continue

    const depth = isDrawn ? depthOf(line, indent.length / 4, node) : depthByWidth(widths, line)
    parents.length = Math.min(parents.length, depth)
    const parent = parents.at(-1)
    const path = (parent === undefined ? '' : parent + separator) + withoutSlashes(name)
    // The root folder is the one path that ends with its separator.
    paths.push(path || separator)
    if (parents.length === depth) parents.push(path)
  }
  return paths
}

/** In a list that is only indented, an item belongs to the last one that begins further left, however far. */
function depthByWidth(widths: number[], line: string): number {
  const width = line.length - trimStart(line).length
  while ((widths.at(-1) ?? -1) >= width) widths.pop()
  return widths.push(width) - 1
}

function depthOf(line: string, steps: number, node: string): number {
  const isMarked = marker.test(trimStart(node))
  if (steps > 0 || isMarked || line.includes('──')) return steps + (isMarked ? 1 : 0)
  return Math.floor((line.length - trimStart(line).length) / 2)
}

function withoutSlashes(name: string): string {
  let end = name.length
  while (name.charAt(end - 1) === '/' || name.charAt(end - 1) === '\\') end--
  return name.slice(0, end)
}
