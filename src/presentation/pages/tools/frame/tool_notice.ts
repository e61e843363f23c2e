import { shortened } from '@/core/text'
import type { Notice } from '@/presentation/models/use_tool_task'

const failureWords = /失败|错误|无法|不能|不支持|超时|没有可用|被拒绝|尚未接入/
const successWords = /成功|完成|已保存|已生成|已复制|已导出|已删除/
const processingWords =
  /(处理|读取|生成|转换|提取|解析|导入|导出|扫描|压缩|识别|加载|计算|创建|合成|分析|修复|编译|拆分|拼接)中(?!\p{L})|正在(生成|处理)/u

/** Some notices name everything that is wrong with a text, which can be the whole of it. */
const longest = 200

/** The notice to show, if there is one. A text without a kind has the one that its words say. */
export function noticeOf(said: Notice | string | undefined): Notice | undefined {
  const notice = typeof said === 'string' ? { text: said, kind: kindOf(said) } : said
  if (!notice?.text.trim()) return undefined
  return { ...notice, text: shortened(notice.text, longest) }
}

function kindOf(text: string): Notice['kind'] {
  // A file may be called anything.
  const withoutFileName = text.replace(/(已导出到|已保存到).*/s, '$1')
  if (failureWords.test(withoutFileName)) return 'error'
  return /成功|完成|已/.test(text) ? 'info' : 'plain'
}

export function saysSuccess({ text, kind }: Notice): boolean {
  return kind === 'info' && successWords.test(text)
}

/** Whether a button's label says that work is going on, as in "生成中…"; "生成中文" doesn't. */
export function looksLikeProcessing(label: string): boolean {
  return processingWords.test(label)
}
