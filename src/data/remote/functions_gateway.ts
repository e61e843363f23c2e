import { FunctionKeys, ServiceOrigins } from '@/core/env/build_settings'
import { isPlainObject, type PlainObject } from '@/core/plain_object'
import { exchange, strictText } from '@/platform/http/exchange'

/** An answer of the functions gateway: its status, and the reply where it is a JSON object. */
export interface FunctionReply {
  readonly status: number
  readonly reply?: PlainObject
}

/** Codes that mean success. */
const accepted = [0, 1, 200]

/** Calls a function of the gateway by the key that names it. */
export async function callFunction(
  apiKey: string,
  data: PlainObject,
  { seconds, signal }: { seconds: number; signal?: AbortSignal },
): Promise<FunctionReply> {
  const { answer, bytes } = await exchange(
    `${ServiceOrigins.functions}/api/functions/call`,
    {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', Accept: 'application/json', 'app-id': FunctionKeys.app },
      body: JSON.stringify({ apiKey, data }),
      signal,
    },
    { headTime: seconds * 1000 },
  )
  const reply: unknown = answer.ok ? parse(strictText(bytes)) : undefined
  return { status: answer.status, reply: isPlainObject(reply) ? reply : undefined }
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/** Whether a reply says that the call worked; one without a code does. */
export function isAccepted({ code }: PlainObject): boolean {
  const number = typeof code === 'string' ? Number(code.trim() || Number.NaN) : code
  return typeof number !== 'number' || Number.isNaN(number) || accepted.includes(Math.trunc(number))
}
