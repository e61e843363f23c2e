import { FormatError } from '@/core/errors'
import { parseUri, readablePercent, toUrl } from '@/core/uri'
import { bareAddress } from './bare_address'
import { readableHost } from './punycode'
import { parametersIn } from './query_string'
import { type Report, record, report } from './report'

/** How people and how the network write a name that isn't English. */
function otherHost(host: string): string {
  const readable = readableHost(host)
  const other = readable === host ? (toUrl(`http://${host}`)?.hostname ?? host) : readable
  return /[^\0-\x7f]/.test(host + other) ? `（${other}）` : ''
}

/** The parts of a complete address. */
export function analyzeUrl(text: string): Report {
  const uri = parseUri(bareAddress(text))
  if (!uri?.scheme || !uri.authority?.host) throw new FormatError('请输入包含协议的完整 URL')
  const { scheme, path, query = '', fragment = '' } = uri
  const { userInfo, host, port } = uri.authority
  const segments = path.split('/').filter(Boolean).map(readablePercent)
  const parameters = new Map<string, string[]>()
  for (const [name, value] of parametersIn(query)) {
    const values = parameters.get(name)
    if (values) values.push(value)
    else parameters.set(name, [value])
  }
  return report(
    record({
      scheme,
      userInfo,
      host,
      port: port === undefined ? null : BigInt(port),
      path,
      segments,
      query: parameters,
      fragment,
      origin: `${scheme}://${host}${port === undefined ? '' : `:${port}`}`,
    }),
    [
      `协议：${scheme}`,
      userInfo !== '' && `登录信息：${userInfo}`,
      `主机：${host}${otherHost(host)}`,
      port !== undefined && `端口：${port}`,
      `路径：${path || '（无）'}`,
      segments.length > 0 && `路径分段：${segments.join(' / ')}`,
      `查询参数：${parameters.size > 0 ? '' : '无'}`,
      ...Array.from(parameters, ([name, values]) => `  ${name} = ${values.join(', ')}`),
      fragment !== '' && `锚点：#${readablePercent(fragment)}`,
    ],
  )
}
