import { FormatError } from '@/core/errors'
import type { JsonObject, JsonValue } from '@/core/json'

/** The reader holds some hundred bytes for each letter of its text: with longer ones, most time goes into moving these. */
const pieceLength = 3_000

/** What stands behind its key on the next lines. */
const openMember = /^ *(?:"[^"\\]*"|[\w$./\u0080-\uffff][^:#"'{}[\]&*!|>]*):[ \t]*(?:#.*)?\n/

/**
 * Reads a long document entry by entry. Only what surely begins an entry is taken for one, and what goes on in the next
 * piece, such as a text in quotes, is a fault in this one: then the document has to be read in one go.
 */
export function readByPieces(text: string, read: (text: string) => JsonValue): JsonValue {
  const readPiece = (piece: string) => (piece.length > pieceLength && readEntries(piece)) || read(piece)

  /** Undefined where the text is something else than a list or mapping with a line for each entry. */
  const readEntries = (text: string, outerMargin = -1): JsonValue[] | JsonObject | undefined => {
    const [, margin = '', mark] = /^( *)([^\s#])/m.exec(text) ?? []
    const isList = mark === '-'
    if (margin.length < outerMargin + (isList ? 0 : 1)) return undefined
    const entry = new RegExp(`^${margin}${isList ? '-(?=\\s)' : '(?=[\\w"\'$./\\u0080-\\uffff])'}`, 'gm')
    const starts = Array.from(text.matchAll(entry), ({ index }) => index)
    const [start = -1] = starts
    if (/^ *[^\s#]/m.exec(text)?.index !== start) return undefined
    if (starts.length > 1) return joined(piecesOf(text, starts).map(readPiece))

    if (isList) {
      const dash = start + margin.length
      const item = readEntries(`${text.slice(0, dash)} ${text.slice(dash + 1)}`)
      return item && [item]
    }
    const [key] = openMember.exec(text.slice(start)) ?? []
    const value = key && readEntries(text.slice(start + key.length), margin.length)
    const member = value && read(key)
    return member instanceof Map ? new Map([...member.keys()].map((name) => [name, value as JsonValue])) : undefined
  }
  return readPiece(text)
}

function piecesOf(text: string, starts: readonly number[]): string[] {
  const cuts = [0]
  for (const [at, start] of starts.entries()) {
    const end = starts[at + 1] ?? text.length
    if (at > 0 && end - (cuts.at(-1) ?? 0) > pieceLength) cuts.push(start)
  }
  return cuts.map((cut, at) => text.slice(cut, cuts[at + 1]))
}

function joined(pieces: readonly JsonValue[]): JsonValue[] | JsonObject {
  if (pieces.every((piece) => Array.isArray(piece))) return pieces.flat()
  const members: JsonObject = new Map()
  for (const piece of pieces) {
    if (!(piece instanceof Map)) throw new FormatError('no mapping')
    for (const [name, value] of piece) {
      if (members.has(name)) throw new FormatError('twice')
      members.set(name, value)
    }
  }
  return members
}
