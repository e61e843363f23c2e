import { fromBase64, toHex, toPem } from '@/core/bytes'
import { parseDateTime } from '@/core/dates'
import { FormatError, readOr } from '@/core/errors'
import { withoutQuotes, withoutWhiteSpace } from '@/core/text'
import { elementsIn, invalidDer, objectIdentifier, readDer } from './der'
import { formatIpv4, formatIpv6 } from './ip'
import { localTimeText, type Report, record, report } from './report'

const sequence = 0x30
const set = 0x31
const identifier = 6

const alternativeNames = '2.5.29.17'
/** Holds the extensions. */
const extensions = 0xa3
const octets = 4

/** The charset of each kind of text. */
const texts: Readonly<Record<number, string>> = {
  12: 'utf-8',
  18: 'latin1',
  19: 'latin1',
  20: 'latin1',
  22: 'latin1',
  26: 'latin1',
  30: 'utf-16be',
}

/** Times with two digits of the year, and with four. */
const times: Readonly<Record<number, RegExp>> = {
  23: /^(\d\d)(\d\d)(\d\d)(\d\d)(\d\d)(\d\d)?(Z|[+-]\d{4})$/,
  24: /^(\d{4})(\d\d)(\d\d)(\d\d)(\d\d)(\d\d(?:\.\d+)?)?(Z|[+-]\d{4})$/,
}

/** What a certificate says in plain sight: its dates, the names of issuer and subject, its identifiers. It verifies nothing. */
export function parseX509(text: string): Report {
  const [, enclosed] = /-----BEGIN CERTIFICATE-----(.+?)-----END CERTIFICATE-----/s.exec(text) ?? []
  // XML and JSON hold it without its first and last line.
  const body = enclosed ?? /^MI[\w+/=]+$/.exec(withoutQuotes(withoutWhiteSpace(text)))?.[0]
  if (body === undefined) throw notPem()
  // Settings hold it in one line, with "\\n" for its line breaks.
  const bytes = readOr(invalidDer().message, () => fromBase64(withoutWhiteSpace(body.replaceAll('\\n', ''))))
  const certificate = readDer(bytes)
  if (certificate.tag !== sequence || certificate.content.length === 0) throw new FormatError('证书 ASN.1 结构无效')

  // Its dates stand between them.
  const issuer = new Set<string>()
  const subject = new Set<string>()
  const identifiers = new Set<string>()
  const dates: Date[] = []
  for (const { tag, content } of elementsIn(certificate.content, (tag) => tag === sequence || tag === set)) {
    if (tag === identifier) identifiers.add(objectIdentifier(content))
    else if (texts[tag]) (dates.length > 0 ? subject : issuer).add(new TextDecoder(texts[tag]).decode(content))
    else if (times[tag]) dates.push(readTime(times[tag], content))
  }
  const [notBefore, notAfter] = dates
  // So do keys and requests.
  if (enclosed === undefined && !notAfter) throw notPem()
  const { size } = certificate
  const others = alternativeNamesIn(certificate.content)
  const furtherCertificates = text.split('-----BEGIN CERTIFICATE-----').length - 2
  const found = report(
    record({
      version: 'X.509',
      notBefore: notBefore?.toISOString() ?? null,
      notAfter: notAfter?.toISOString() ?? null,
      distinguishedNameValues: [...new Set([...issuer, ...subject])],
      objectIdentifiers: [...identifiers],
      derBytes: BigInt(size),
      subjectAltNames: others,
    }),
    [
      '证书格式：X.509',
      notBefore !== undefined && `生效时间：${localTimeText(notBefore)}`,
      notAfter !== undefined &&
        `过期时间：${localTimeText(notAfter)}${notAfter.getTime() < Date.now() ? '（已过期）' : ''}`,
      issuer.size > 0 && `签发者：${[...issuer].join('、')}`,
      subject.size > 0 && '证书主体信息：',
      ...Array.from(subject, (name) => `  ${name}`),
      others.length > 0 && '其他名称（SAN）：',
      ...others.map((name) => `  ${name}`),
      identifiers.size > 0 && `包含字段（OID）：${[...identifiers].join('、')}`,
      `证书大小：${size < 1024 ? `${size} 字节` : `${(size / 1024).toFixed(1)} KB`}`,
    ],
  )
  return furtherCertificates > 0
    ? { ...found, note: `文本中还有 ${furtherCertificates} 张证书，这里只解析第一张` }
    : found
}

/** Of a certificate's file that isn't a text: many systems write the bytes themselves. */
export function certificateText(bytes: Uint8Array): string | undefined {
  return bytes[0] === sequence ? toPem('CERTIFICATE', bytes) : undefined
}

function notPem(): FormatError {
  return new FormatError('请输入 PEM 格式的 X.509 证书')
}

/** How names of each kind are read: addresses of e-mail, hosts, pages and machines. */
const nameReaders: Readonly<Record<number, (content: Uint8Array) => string>> = {
  129: latin,
  130: latin,
  134: latin,
  135: (content) => {
    const address = BigInt(`0x${toHex(content)}`)
    return content.length === 4 ? formatIpv4(address) : formatIpv6(address)
  },
}

/** The hosts that a certificate is good for: browsers look at nothing else. */
function alternativeNamesIn(certificate: Uint8Array): string[] {
  let isMeant = false
  for (const { tag, content } of elementsIn(certificate, (tag) => [sequence, extensions].includes(tag))) {
    if (tag === identifier) isMeant = objectIdentifier(content) === alternativeNames
    else if (tag === octets && isMeant) {
      const names = elementsIn(readDer(content).content, () => false)
      return [...names].flatMap(({ tag, content }) => nameReaders[tag]?.(content) ?? [])
    }
  }
  return []
}

function latin(content: Uint8Array): string {
  return new TextDecoder('latin1').decode(content)
}

function readTime(pattern: RegExp, content: Uint8Array): Date {
  const [, year = '', month, day, hour, minute, second = '00', zone] = pattern.exec(latin(content)) ?? []
  const century = year.length === 4 ? '' : Number(year) < 50 ? '20' : '19'
  const date = parseDateTime(`${century}${year}-${month}-${day}T${hour}:${minute}:${second}${zone}`)
  if (!date) throw invalidDer()
  return date
}
