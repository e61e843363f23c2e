import AccountTreeRounded from '@mui/icons-material/AccountTreeRounded'
import DataObjectRounded from '@mui/icons-material/DataObjectRounded'
import InputRounded from '@mui/icons-material/InputRounded'
import MergeRounded from '@mui/icons-material/MergeRounded'
import { formatsService as service } from '@/platform/workers/formats/formats_worker'
import { choice, line, toggle } from '@/presentation/models/fields'
import { fileKinds } from '@/presentation/pages/tools/frame/file_kinds'
import { textForm } from '@/presentation/pages/tools/frame/text_form'

/** The service itself says that a text is missing. */
const json = { monospace: true, optional: true }
const result = { placeholder: '结果会显示在这里', monospace: true }

export const jsonForms = {
  'json-formatter': textForm({
    fields: { style: choice('处理方式', { indented: '美化', compact: '压缩' }) },
    texts: { text: { ...json, title: 'JSON 输入', icon: InputRounded, hint: '{"name":"Tessel"}', minLines: 9 } },
    action: ({ style }) => [style === 'compact' ? '压缩 JSON' : '格式化并校验', DataObjectRounded],
    operate: ({ text, style }, signal) => service.run('formatJson', [text, style === 'compact'], signal),
    result: ({ style }) => ({
      ...result,
      title: style === 'compact' ? '压缩结果' : '格式化结果',
      copied: 'JSON 已复制',
      file: fileKinds.json,
    }),
    done: 'JSON 校验通过',
  }),
  'json-extractor': textForm({
    settingsTitle: '字段路径',
    settingsSubtitle: '使用 $.user.name 或 $.items[0].id',
    fields: { path: line('提取路径', { start: '$.data[0].name', monospace: true }) },
    texts: { text: { ...json, title: 'JSON 数据', hint: '粘贴完整 JSON' } },
    action: ['提取字段', AccountTreeRounded],
    operate: ({ text, path }, signal) => service.run('extractJson', [text, path], signal),
    result: { ...result, title: '提取结果', copied: '提取结果已复制', file: fileKinds.txt },
    done: '字段提取成功',
    secondary: { label: '清空结果', run: ({ task }) => task.clear() },
  }),
  'json-merger': textForm({
    fields: { bWins: toggle('冲突时使用 JSON B 的值', true, '数组始终按照 A、B 的顺序拼接') },
    texts: { a: { ...json, title: 'JSON A', hint: '{}' }, b: { ...json, title: 'JSON B', hint: '{}' } },
    action: ['合并 JSON', MergeRounded],
    operate: ({ a, b, bWins }, signal) => service.run('mergeJson', [a, b, bWins], signal),
    result: { ...result, title: '合并结果', copied: '合并结果已复制', file: fileKinds.json },
    done: '两份 JSON 已合并',
    secondary: {
      label: '交换数据',
      run({ texts: { a, b }, task }) {
        const { value } = a
        a.value = b.value
        b.value = value
        task.dropResult()
      },
    },
  }),
}
