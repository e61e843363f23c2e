/*
 * Defines the codec tools as rows for the shared text form page: URL, Base64, Unicode escapes,
 * number bases, binary and telegraph code. A row describes its fields and wording by the current
 * values, and its `operate` sends the text to the encoding worker under the page's signal.
 * Changing direction is the delicate part, since text, mode and result must stay in step. The swap
 * actions therefore move the result into the text field before they drop it, while the telegraph
 * tool keeps a separate text for each direction.
 */
import CalculateRounded from '@mui/icons-material/CalculateRounded'
import LinkRounded from '@mui/icons-material/LinkRounded'
import SwapHorizRounded from '@mui/icons-material/SwapHorizRounded'
import SyncRounded from '@mui/icons-material/SyncRounded'
import TransformRounded from '@mui/icons-material/TransformRounded'
import TranslateRounded from '@mui/icons-material/TranslateRounded'
import { radixLabel } from '@/domain/services/encoding/encoding_tools'
import { encodingService as service } from '@/platform/workers/encoding/encoding_worker'
import { choice, hidden, onlyIf, toggle } from '@/presentation/models/fields'
import type { Field, Options } from '@/presentation/models/form'
import { copyResult, TextFormPage, type TextFormState, textForm } from '@/presentation/pages/tools/frame/text_form'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'

/**
 * The bases are strings because they are keys of a choice; they become numbers only where a label
 * or the worker needs them.
 */
type RadixText = '2' | '8' | '10' | '16'
/**
 * Integer-like keys are enumerated in ascending order whatever order they are written in, so the
 * bases run 2, 8, 10, 16.
 */
const radixes: Options<RadixText> = { 2: radixLabel(2), 8: radixLabel(8), 10: radixLabel(10), 16: radixLabel(16) }
const swapRadixes = {
  label: '交换进制',
  // Both values are taken out before either is set, or the second `set` could read the first one's
  // change. With 255 from base 10 to 16 and the result FF, the page ends with FF from base 16 to
  // 10. Without a result only the bases change places and the typed text stays. The result is
  // dropped last, after its text has been copied.
  run({ form, texts, task }: TextFormState<Record<'from' | 'to', Field<RadixText>>, 'text'>) {
    const { from, to } = form.shown
    form.set('from', to)
    form.set('to', from)
    if (!task.result) return
    texts.text.value = task.result.text
    task.dropResult()
  },
}

/**
 * Lists each pair in both directions, so one lookup turns any mode around. A new pair needs two
 * entries.
 */
const opposites = { encode: 'decode', decode: 'encode', textToBinary: 'binaryToText', binaryToText: 'textToBinary' }

/** The result becomes the text, and the tool turns around. */
function turnAround<Mode extends keyof typeof opposites>({
  form,
  texts,
  task,
}: TextFormState<{ mode: Field<Mode> }, 'text'>): void {
  // Must come before `dropResult`, which would take the text away. Without a result the typed text
  // stays and only the mode turns.
  if (task.result) texts.text.value = task.result.text
  // The lookup is typed as any of the four modes, so the cast is needed. It holds as long as a
  // tool offers both modes of a pair.
  form.set('mode', opposites[form.shown.mode] as Mode)
  task.dropResult()
}

/**
 * Each sample is the conversion of the other. They are the start texts of the two directions, so
 * the pair should be changed together.
 */
const telegraphSamples = { encode: '中国人民', decode: '0022 0948 0086 3046' }

/**
 * Shared by the tools whose conversion is finished without a notice. `as const` keeps 'mode' a
 * literal, so it can be checked as a field name.
 */
const quietly = { settingsTitle: '转换方向', done: '', dropsResult: ['mode'] } as const

const tools = {
  'url-codec': textForm({
    ...quietly,
    action: ({ mode }) => [mode === 'encode' ? '开始编码' : '开始解码', LinkRounded],
    fields: {
      mode: choice('转换方向', { encode: '编码', decode: '解码' }),
      keepStructure: toggle('保留完整网址结构', false, '开启后不会编码 : / ? & = 等网址分隔符'),
    },
    texts: {
      text: {
        title: '网址或参数',
        hint: '例如：https://example.com/search?q=苹果',
        minLines: 4,
        maxLines: 8,
        needsWords: true,
        missing: '请输入网址、参数或普通文本',
      },
    },
    // `keepStructure` matters only for encoding. With it off, 'a b/中' becomes 'a%20b%2F%E4%B8%AD';
    // decoding takes the text alone.
    operate: ({ text, mode, keepStructure }, signal) =>
      mode === 'encode'
        ? service.run('encodeUrl', [text, keepStructure], signal)
        : service.run('decodeUrl', [text], signal),
    result: { title: '转换结果', placeholder: '结果会显示在这里' },
  }),
  'base64-codec': textForm({
    ...quietly,
    action: ({ mode }) => [mode === 'encode' ? '编码为 Base64' : '解码为文本', TransformRounded],
    fields: { mode: choice('转换方向', { encode: '编码', decode: '解码' }) },
    texts: ({ mode }) => ({
      text: {
        title: '输入文本',
        hint: mode === 'encode' ? '输入任意 UTF-8 文本' : '粘贴 Base64 内容',
        minLines: 6,
        maxLines: 12,
        counted: true,
        missing: '请输入需要转换的文本',
      },
    }),
    // One worker job per direction, each taking just the text. The secondary button below uses
    // `turnAround` to feed the output back in.
    operate: ({ text, mode }, signal) =>
      service.run(mode === 'encode' ? 'encodeBase64' : 'decodeBase64', [text], signal),
    result: { title: '输出', placeholder: '等待转换', monospace: true, copied: '输出内容已复制' },
    secondary: { label: '交换', needsResult: true, run: turnAround },
  }),
  'unicode-converter': textForm({
    ...quietly,
    action: ({ mode }) => [mode === 'encode' ? '转为 Unicode' : '还原文字', TranslateRounded],
    fields: { mode: choice('转换方向', { encode: '文字 → 转义', decode: '转义 → 文字' }) },
    texts: ({ mode }) => ({
      text: {
        title: mode === 'encode' ? '原始文字' : 'Unicode 转义',
        hint: mode === 'encode' ? '例如：你好，Tessel' : '例如：\\u4f60\\u597d',
        minLines: 5,
        maxLines: 10,
        missing: '请输入文字或 Unicode 转义序列',
      },
    }),
    operate: ({ text, mode }, signal) =>
      service.run(mode === 'encode' ? 'encodeUnicodeEscapes' : 'decodeUnicodeEscapes', [text], signal),
    result: ({ mode }) => ({
      title: '转换结果',
      placeholder: '支持中文、英文及 Emoji',
      monospace: mode === 'encode',
      copied: '转换结果已复制',
    }),
  }),
  'radix-converter': textForm({
    action: ['开始转换', CalculateRounded],
    settingsTitle: '进制',
    fields: {
      from: { ...choice('源进制', radixes, { kind: 'list', start: '10' }), half: true },
      to: { ...choice('目标进制', radixes, { kind: 'list', start: '16' }), half: true },
      upperCase: onlyIf('to', '16', toggle('十六进制使用大写字母', true)),
    },
    // The title follows the source base, and a refused number is reported under that title, such
    // as '十进制数值'.
    texts: ({ from }) => ({
      text: {
        title: `${radixLabel(Number(from))}数值`,
        hint: from === '16' ? '例如 FF2A' : '例如 1024',
        minLines: 2,
        maxLines: 4,
        monospace: true,
        missing: '请输入要转换的数值',
      },
    }),
    // `upperCase` belongs to the form only while the target is base 16, hence the default for the
    // other targets. '255' from 10 to 16 with the switch on gives 'FF'.
    operate: ({ text, from, to, upperCase = false }, signal) =>
      service.run('convertRadix', [text, Number(from), Number(to), upperCase], signal),
    result: ({ to }) => ({
      title: radixLabel(Number(to)),
      placeholder: '转换结果',
      monospace: true,
      emphasize: true,
      copied: '数值已复制',
    }),
    done: '',
    swap: { ...swapRadixes, label: '交换源进制和目标进制' },
    secondary: swapRadixes,
  }),
  'binary-converter': textForm({
    action: ({ mode }) => [mode === 'textToBinary' ? '转换为二进制' : '还原为文本', SyncRounded],
    settingsTitle: '转换方向',
    settingsSubtitle: '文本统一按 UTF-8 编码，每组二进制代表一个字节',
    fields: { mode: choice('转换方向', { textToBinary: '文本 → 二进制', binaryToText: '二进制 → 文本' }) },
    texts: ({ mode }) => ({
      text: {
        ...(mode === 'textToBinary'
          ? { title: '原始文本', hint: '输入中文、英文或其他 Unicode 文本' }
          : { title: '二进制字节', hint: '例如：01001000 01101001', monospace: true }),
        minLines: 6,
        maxLines: 10,
        optional: true,
      },
    }),
    changed: { mode: ({ task }) => task.clear() },
    swap: {
      label: '交换输入与结果',
      // `turnAround` has to run first, because it reads the result that `clear` takes away.
      run(page) {
        turnAround(page)
        page.task.clear()
      },
    },
    // The worker is given the mode itself and counts the bytes in either direction. 'Hi' gives
    // '01001000 01101001' and a count of 2.
    async operate({ text, mode }, signal) {
      const { text: converted, byteCount } = await service.run('convertBinary', [text, mode], signal)
      return {
        text: converted,
        notice: `已转换 ${byteCount} 个 UTF-8 字节`,
        note: `共 ${byteCount} 个 UTF-8 字节`,
      }
    },
    result: ({ mode }) => ({
      title: '转换结果',
      placeholder: '输入内容后开始转换',
      monospace: mode === 'textToBinary',
      copied: '转换结果已复制',
    }),
  }),
  'telegraph-translator': textForm({
    action: ({ mode }) => [mode === 'encode' ? '转换为电报码' : '还原中文', SwapHorizRounded],
    settingsTitle: '转换方向',
    settingsSubtitle: '采用 Unicode Unihan 的中国大陆电报码映射，共 7,078 个汉字',
    fields: {
      mode: choice('转换方向', { encode: '中文转电报码', decode: '电报码转中文' }),
      /** What the text field last held in the other direction. */
      other: hidden(telegraphSamples.decode),
    },
    texts: ({ mode }) => ({
      text: {
        ...(mode === 'encode'
          ? { title: '中文内容', subtitle: '空白会忽略，未收录字符会单独提示', hint: '输入中文' }
          : {
              title: '电报码组',
              subtitle: '每组必须为四位数字，可用空格、逗号或换行分隔',
              hint: '0022 0948',
              monospace: true,
            }),
        minLines: 6,
        maxLines: 10,
        start: telegraphSamples[mode],
        optional: true,
      },
    }),
    changed: {
      // Exchanges the visible text with the hidden one. `other` is read before it is overwritten,
      // or the parked text would be lost. Starting with 中A国, the first change parks it and shows
      // the sample codes; the second brings 中A国 back. Clearing the task also removes the notice
      // about unmapped characters, which belongs to the old direction.
      mode({ form, texts: { text }, task }) {
        const { other } = form.shown
        form.set('other', text.value)
        text.value = other
        task.clear()
      },
    },
    async operate({ text, mode }, signal) {
      // The table is loaded on the first run rather than with the page; later imports get the same
      // module. It travels to the worker as an argument.
      const { telegraphCharacters } = await import('@/data/reference/telegraph_characters')
      const operation = mode === 'encode' ? 'encodeTelegraph' : 'decodeTelegraph'
      const { text: converted, unmapped } = await service.run(operation, [text, telegraphCharacters], signal)
      // Unmapped characters are reported, not treated as a failure: 中A国 still gives a result, and
      // the notice ends in A.
      const notice = unmapped.length > 0 ? `已转换收录汉字；未收录：${unmapped.join('、')}` : '转换完成'
      return { text: converted, notice }
    },
    // Monospace only when the result is code groups; Chinese text keeps the normal font.
    result: ({ mode }) => ({
      title: '转换结果',
      placeholder: '转换结果将在这里显示',
      monospace: mode === 'encode',
      copied: '转换结果已复制',
    }),
    secondary: copyResult,
  }),
}

/**
 * The row keys are the tool ids, so a tool added here must use the id under which its page is
 * opened.
 */
export const CodecPage = ({ tool }: ToolPageProps) => <TextFormPage tool={tool} rows={tools} />
