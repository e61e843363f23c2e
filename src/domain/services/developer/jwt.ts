import { decodeUtf8, fromBase64 } from '@/core/bytes'
import { FormatError, readOr } from '@/core/errors'
import { ExactNumber, type JsonObject, type JsonValue, parseJson, plainText } from '@/core/json'
import { parseInteger } from '@/core/number_text'
import { withoutQuotes, withoutWhiteSpace } from '@/core/text'
import { localTimeText, type Report, record, report } from './report'

/** Claims with a meaning of their own; all others belong to whoever made the token. */
const registeredClaims = ['sub', 'iss', 'aud', 'iat', 'exp', 'nbf', 'jti']

/** Reads a token without checking its signature. */
export function decodeJwt(token: string): Report {
  const segments = bare(token).split('.')
  if (segments.length === 5) throw new FormatError('这是加密的令牌（JWE），没有密钥读不出内容')
  if (segments.length !== 3) throw new FormatError('JWT 必须包含三个点分段')
  const [headerPart = '', payloadPart = '', signature = ''] = segments
  const payload = decodePart(payloadPart, 'Payload')
  const header = decodePart(headerPart, 'Header')
  const expiry = secondsOf(payload.get('exp'))
  const expired = expiry === undefined ? null : Date.now() >= expiry * 1000
  const isEarly = Date.now() < (secondsOf(payload.get('nbf')) ?? 0) * 1000
  const custom = [...payload].filter(([name]) => !registeredClaims.includes(name))

  const claim = (name: string, label: string, show = plainText) => {
    const value = payload.get(name) ?? null
    return value !== null && `${label}：${show(value)}`
  }
  const expiryNote = expired === null ? '' : expired ? '（已过期）' : '（未过期）'
  return report(record({ header, payload, signature, expired, signatureVerified: false }), [
    `签名算法：${plainText(header.get('alg') ?? '未知')}`,
    `令牌类型：${plainText(header.get('typ') ?? '未知')}`,
    claim('sub', '主题（sub）'),
    claim('iss', '签发方（iss）'),
    claim('aud', '受众（aud）'),
    claim('iat', '签发时间', timeText),
    isEarly && claim('nbf', '生效时间', (value) => `${timeText(value)}（尚未生效）`),
    claim('exp', '过期时间', (value) => timeText(value) + expiryNote),
    ...(custom.length > 0 ? ['自定义声明：'] : ['自定义声明：无']),
    ...custom.map(([name, value]) => `  ${name}：${plainText(value)}`),
    `签名：${signature ? '已携带，本工具不验证签名' : '（无签名）'}`,
    `状态：${expired ? '⚠️ 令牌已过期' : isEarly ? '⚠️ 令牌尚未生效' : '✓ 令牌在有效期内（或无过期声明）'}`,
  ])
}

/**
 * Tokens are copied with the "Bearer" of their header, out of cookies and addresses, with quotation marks, and from mails with
 * line breaks inside. As a JSON object each begins with one of two letters.
 */
function bare(text: string): string {
  const joined = withoutQuotes(withoutWhiteSpace(text))
  return (
    /e[yw][\w+/-]{1,9999}=*(?:\.[\w+/-]*=*){2,4}/.exec(joined)?.[0] ?? joined.replace(/^(?:Authorization:)?Bearer/i, '')
  )
}

function decodePart(segment: string, label: string): JsonObject {
  const part = readOr(`${label} 不是有效的 Base64URL JSON`, () => {
    const digits = segment.replace(/=+$/, '')
    return parseJson(decodeUtf8(fromBase64(digits.padEnd(Math.ceil(digits.length / 4) * 4, '='))))
  })
  if (!(part instanceof Map)) throw new FormatError(`${label} 不是 JSON 对象`)
  return part
}

/** Some issuers write their times as texts. */
function secondsOf(claim: JsonValue = null): number | undefined {
  if (typeof claim === 'number' || claim instanceof ExactNumber) return Math.trunc(Number(claim))
  const seconds = parseInteger(plainText(claim))
  return seconds === undefined ? undefined : Number(seconds)
}

function timeText(claim: JsonValue): string {
  const date = new Date((secondsOf(claim) ?? Number.NaN) * 1000)
  return Number.isNaN(date.getTime()) ? plainText(claim) : localTimeText(date)
}
