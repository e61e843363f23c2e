import { FormatError } from '@/core/errors'
import { isPlainObject, type PlainObject, plainJsonIn } from '@/core/plain_object'
import { trim } from '@/core/text'

/** Where a function's result files can be fetched. */
export interface FunctionResult {
  readonly addresses: readonly string[]
  /** The name that the gateway suggests. */
  readonly fileName?: string
  /** What it says of a result that lacks something. */
  readonly remark?: string
}

/** Reads a reply, in whichever of its layers the addresses stand. One that says why there are none fails with its words. */
export function readFunctionResult(reply: unknown, failed: string): FunctionResult {
  const payload = unwrap(reply)
  for (let layer = payload; isPlainObject(layer); layer = layer.data) {
    const { code, message, msg, error } = layer
    if (typeof code === 'number' && code !== 0) throw new FormatError(String(message ?? msg ?? error ?? failed))
  }
  const objects = [...objectsIn(payload)]
  const addresses = objects.flatMap(({ url, download_url, file_url, urls }) =>
    [url, download_url, file_url, ...(Array.isArray(urls) ? urls : [])].flatMap(words),
  )
  if (addresses.length === 0) throw new FormatError('响应中缺少下载地址，请稍后重试')
  const [fileName] = objects.flatMap(({ filename, file_name }) => words(filename ?? file_name))
  const [remark] = objects.flatMap((object) => words(object.remark))
  return { addresses, fileName, remark }
}

const deepestText = 5
const deepestObject = 7

/** Some gateways put JSON into the texts of their JSON. */
function unwrap(value: unknown, depth = 0): unknown {
  if (depth >= deepestText) return value
  if (Array.isArray(value)) return value.map((item) => unwrap(item, depth + 1))
  if (isPlainObject(value)) {
    return Object.fromEntries(Object.entries(value).map(([name, item]) => [name, unwrap(item, depth + 1)]))
  }
  const inner = typeof value === 'string' && /^\s*[[{]/.test(value) ? plainJsonIn(value) : undefined
  return inner === undefined ? value : unwrap(inner, depth + 1)
}

/** Outer ones first. */
function* objectsIn(value: unknown, depth = 0): Generator<PlainObject> {
  if (typeof value !== 'object' || value === null || depth >= deepestObject) return
  if (isPlainObject(value)) yield value
  for (const item of Object.values(value)) yield* objectsIn(item, depth + 1)
}

function words(value: unknown): string[] {
  const text = typeof value === 'string' ? trim(value) : ''
  return text ? [text] : []
}
