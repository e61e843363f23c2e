import ListAltRounded from '@mui/icons-material/ListAltRounded'
import { type DnsRecordReference, dnsRecordTypes } from '@/data/reference/dns_record_types'
import { httpStatuses } from '@/data/reference/http_statuses'
import { mimeTypes } from '@/data/reference/mime_types'
import { type PortReference, ports } from '@/data/reference/ports'
import {
  type HttpStatusReference,
  type MimeReference,
  searchHttpStatus,
  searchMime,
  searchRows,
} from '@/domain/services/developer/reference_tools'
import { referenceList } from '@/presentation/pages/tools/frame/reference_list'
import { ReferenceListPage } from '@/presentation/pages/tools/frame/reference_list_page'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'

const results = {
  title: '查询结果',
  icon: ListAltRounded,
  subtitle: (count: number) => `共 ${count} 项，点击复制按钮获取完整值`,
  nothingFound: '没有匹配结果',
  main: 'clear',
} as const

const lists = {
  'http-status-reference': referenceList<HttpStatusReference>({
    ...results,
    search: { title: '搜索状态码', hint: '例如：404、缓存、服务器' },
    columns: [
      { width: '2.25rem', look: 'code', cell: ({ code }) => code },
      { look: 'strong', cell: ({ reason }) => reason, note: ({ description }) => description },
    ],
    find: (query) => searchHttpStatus(httpStatuses, query),
    copy: ({ code, reason }) => copied(`${code} ${reason}`),
  }),

  'mime-type-reference': referenceList<MimeReference>({
    ...results,
    search: { title: '搜索扩展名或 MIME', hint: '例如：png、application/json' },
    columns: [
      { width: '3.5rem', look: 'code', cell: ({ extension }) => `.${extension}` },
      { look: 'strong', cell: ({ type }) => type, note: ({ description }) => description },
    ],
    find: (query) => searchMime(mimeTypes, query),
    copy: ({ type }) => copied(type),
  }),

  'port-reference': referenceList<PortReference>({
    ...results,
    search: { title: '搜索条件（可留空）', hint: '例如：3389、MySQL、UDP' },
    columns: [
      { width: '3.5rem', look: 'code', cell: ({ port }) => port },
      { look: 'strong', cell: ({ service }) => service, note: ({ protocol }) => protocol },
    ],
    find: (query) => searchRows(ports, query),
    copy: ({ port, protocol, service }) => copied(`端口 ${port}（${protocol}）：${service}`),
  }),

  'dns-record-reference': referenceList<DnsRecordReference>({
    ...results,
    search: { title: '搜索条件（可留空）', hint: '例如：CNAME、邮件、IPv6' },
    columns: [
      { width: '4.5rem', look: 'code', cell: ({ type }) => type },
      { look: 'strong', cell: ({ value }) => value, note: ({ description }) => description },
    ],
    find: (query) => searchRows(dnsRecordTypes, query),
    copy: ({ type, value, description }) => copied(`${type} 记录 · ${value}：${description}`),
  }),
}

function copied(text: string) {
  return { text, name: text, done: `已复制 ${text}` }
}

export function DeveloperReferencePage({ tool }: ToolPageProps) {
  return <ReferenceListPage tool={tool} lists={lists} />
}
