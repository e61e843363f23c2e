import { FormatError } from '@/core/errors'
import { escapeStray, parseUri, queryParameters, readablePercent } from '@/core/uri'
import { bareAddress } from './bare_address'
import { type Report, report } from './report'

/** The parameters of an address or of a query alone. A repeated one has a list of values. */
export function parseQuery(text: string): Report {
  const given = bareAddress(text)
  if (given === '') throw new FormatError('请输入 URL 或查询字符串')
  const parameters = new Map<string, string | string[]>()
  for (const [name, value] of parametersIn(escapeStray(queryOf(given)))) {
    const before = parameters.get(name)
    if (Array.isArray(before)) before.push(value)
    else parameters.set(name, before === undefined ? value : [before, value])
  }
  if (parameters.size === 0) return report(parameters, ['没有解析到任何查询参数'])
  return report(
    parameters,
    Array.from(parameters, ([name, value]) =>
      typeof value === 'string'
        ? `${name}：${value}`
        : [`${name}（${value.length} 个值）：`, ...value.map((one) => `  · ${one}`)].join('\n'),
    ),
  )
}

/** Of a query; escapes that can't be read stay as they are. */
export function parametersIn(query: string): [name: string, value: string][] {
  return query.split('&').flatMap((piece) => {
    try {
      return queryParameters(piece)
    } catch {
      const [name = '', ...value] = piece.split('=')
      return [[readablePercent(name), readablePercent(value.join('=').replaceAll('+', ' '))]]
    }
  })
}

/** Without a "?" a text is the query itself, unless it is an address that has none. */
function queryOf(text: string): string {
  const uri = parseUri(text)
  if (text.includes('?')) return uri?.query ?? text.slice(text.lastIndexOf('?') + 1)
  return uri?.authority ? '' : text
}
