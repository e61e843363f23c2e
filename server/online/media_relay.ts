import { type Context, Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { answerBody, giveUp } from '../answer_body'
import { follow } from '../relay/follow'
import { type AddressRule, guardedAgent, isPublicAddress } from '../relay/guarded_agent'
import { failure } from '../relay/relay'
import { askOutside } from '../visitor_turns'

const maxBytes = 200 * 1024 * 1024
const passedOn = ['content-encoding', 'content-type', 'content-length', 'content-range', 'accept-ranges']

/** Opened as a page of its own, a clip is loaded a second time by that page. No other policy than this plays it. */
const policy = "default-src 'none'; media-src 'self'"

/** Pictures, sounds and videos of other sites, whose addresses stood in a reply. Views load them, so it is a plain GET. */
export function mediaRelay(isAllowed: AddressRule = isPublicAddress): Hono {
  const dispatcher = guardedAgent(isAllowed, { maxResponseSize: maxBytes, headersTimeout: 7000, bodyTimeout: 60_000 })

  const relay = async (c: Context) => {
    // Views can't send a token, but the browser says whose page they stand in.
    if (!/^(same-origin|none)$/.test(c.req.header('sec-fetch-site') ?? '')) refuse(403, '其他网站不能使用本服务')
    const address = c.req.query('url') ?? ''
    if (!/^https?:\/\//i.test(address) || !URL.canParse(address)) refuse(400, '仅支持 HTTP 和 HTTPS 地址')
    const range = c.req.header('range')
    const options = { dispatcher, headers: range ? { range } : {}, signal: c.req.raw.signal }
    const { statusCode, headers, body } = await askOutside(() => follow(address, options)).catch((error) =>
      refuse(...failure(error)),
    )

    const fault = faultOf(statusCode, String(headers['content-type']), Number(headers['content-length']))
    if (fault) {
      giveUp(body)
      refuse(...fault)
    }
    const head = passedOn.flatMap((name) => (headers[name] ? [[name, String(headers[name])] as const] : []))
    return c.body(answerBody(body), statusCode as 200 | 206, {
      'Content-Security-Policy': policy,
      ...Object.fromEntries(head),
    })
  }

  return new Hono()
    .onError((error, c) => c.json({ detail: error.message }, error instanceof HTTPException ? error.status : 502))
    .get('/api/v1/vantor/media-proxy', relay)
    .get('/api/v1/vantor/random-song-media', relay)
    .get('/api/v1/tools/random-flower-image', relay)
}

type Fault = readonly [status: 400 | 403 | 413 | 502 | 504, text: string]

function faultOf(status: number, type: string, length: number): Fault | undefined {
  if (status !== 200 && status !== 206) return [502, `网站返回 ${status}`]
  // A drawing can hold scripts. Of several types browsers take the last one.
  if (!/^((image|audio|video)\/|(application|binary)\/octet-stream)/i.test(type) || /svg|,/i.test(type))
    return [403, '这个地址不是图片、声音或视频']
  return length > maxBytes ? [413, '文件超过 200 MB'] : undefined
}

function refuse(...[status, message]: Fault): never {
  throw new HTTPException(status, { message })
}
