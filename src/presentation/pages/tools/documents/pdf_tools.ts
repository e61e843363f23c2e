/*
 * Holds a table with one row per PDF tool: the files it takes, its settings, the wording of its
 * page and the gateway call behind its button. Chosen files go through the `open` of the row's
 * `takes` rules, which rejects what can't be read. Field texts go through a `read`, which either
 * throws a FormatError with the sentence for the user or gives the value that `call` receives.
 * `call` only puts files and values together into a PdfCall; `runOnline` is what takes such a
 * call, adds the token and fetches the results.
 */
import BrandingWatermarkRounded from '@mui/icons-material/BrandingWatermarkRounded'
import DrawRounded from '@mui/icons-material/DrawRounded'
import LockRounded from '@mui/icons-material/LockRounded'
import TuneRounded from '@mui/icons-material/TuneRounded'
import { FormatError } from '@/core/errors'
import { narrow, parseInteger } from '@/core/number_text'
import { trim } from '@/core/text'
import * as PdfFunctionsApi from '@/data/remote/pdf_functions_api'
import { checkPdf, pageNumbers } from '@/domain/services/documents/pdf_files'
import { imageFiles, pdfFiles } from '@/platform/files/import_filters'
import { pictureService } from '@/platform/workers/images/picture_worker'
import { choice, line, secret } from '@/presentation/models/fields'
import type { Field, Fields, Shown, Values } from '@/presentation/models/form'
import type { FileRules } from '@/presentation/models/use_opened_files'
import type { IconSource } from '@/presentation/widgets/basics/icon'

/** Which files a tool takes, and what its page says of them. */
interface Takes extends FileRules<{ readonly thumbnail?: ImageBitmap; readonly file?: File }> {
  /**
   * A tuple of one number, not a plain number, so rows write `[1]` or `[20]`.
   */
  readonly most: readonly [count: number]
  readonly least: number
  readonly title: string
  readonly hint: string
  readonly pickLabel: string
  readonly pickHint: string
  readonly addLabel: string
}

interface PdfTool<F extends Fields> {
  readonly takes: Takes
  readonly action: string
  readonly settings?: {
    readonly title: string
    readonly icon: IconSource
    /**
     * The function form gets the values as shown in the form, so the sentence can follow a choice
     * before anything is run.
     */
    readonly subtitle?: string | ((shown: Shown<F>) => string)
  }
  readonly fields?: F
  /**
   * The file tuple holds at least one entry, so a row can write `[file]` without testing for
   * undefined. That relies on `least` being 1 or more. The values are those that `read` returned,
   * not the typed texts.
   */
  readonly call: (files: readonly [File, ...File[]], values: Values<F>) => PdfFunctionsApi.PdfCall
  /** Said when the result isn't smaller than the file. */
  readonly notSmaller?: string
  /** Names the result where the gateway doesn't. */
  readonly word: string
  readonly notes: readonly string[]
}

// biome-ignore lint/suspicious/noExplicitAny: each tool has settings of its own
type AnyPdfTool = PdfTool<any>

// biome-ignore lint/complexity/noBannedTypes: a tool without settings has no fields
function pdfTool<F extends Fields = {}>(row: PdfTool<F>): AnyPdfTool {
  // Passing a row through here lets the compiler infer F from `fields` and check the parameters of
  // `call` and `subtitle` against it. The return type then forgets F, so that rows with different
  // fields fit into one record.
  return row
}

const megabyte = 1024 * 1024

const onePdf: Takes = {
  filter: pdfFiles,
  least: 1,
  most: [1],
  sent: { largestBytes: 100 * megabyte },
  // A rejection from `checkPdf` is what keeps a file out. The empty object means that a PDF brings
  // neither a thumbnail nor a replacement file.
  open: async (file) => {
    await checkPdf(file)
    return {}
  },
  title: '待处理文件',
  hint: '仅支持 .pdf 格式，单个文件不超过 100 MB',
  pickLabel: '选择 PDF 文件',
  pickHint: '从系统文件中选择 PDF',
  addLabel: '更换 PDF',
}

/**
 * Starts from `onePdf` and overrides what differs, so the filter, the size limit per file and the
 * check in `open` stay the same for both. The spread has to come first, or it would undo the
 * overrides.
 */
const severalPdfs: Takes = {
  ...onePdf,
  least: 2,
  most: [20],
  hint: '按选择顺序合并，最多 20 个文件 · 单个不超过 100 MB',
  pickLabel: '选择 PDF（可多选）',
  addLabel: '继续添加 PDF',
}

const pictures: Takes = {
  filter: imageFiles,
  least: 1,
  most: [20],
  sent: { largestBytes: 50 * megabyte },
  // Runs two worker jobs one after the other, both ended by the same signal. `file` stands after
  // the spread, so the picture made by `openCommon` is the one that counts, whatever the thumbnail
  // job returns. If either job fails, the whole `open` fails.
  open: async (file, signal) => ({
    ...(await pictureService.run('openThumbnail', [file], signal)),
    file: await pictureService.run('openCommon', [file], signal),
  }),
  title: '待合成图片',
  hint: '支持 JPG / PNG 等常见格式，按选择顺序一图一页 · 单张不超过 50 MB',
  pickLabel: '选择图片',
  pickHint: '从系统相册多选图片',
  addLabel: '继续添加图片',
}

/** A field whose text is trimmed and then has to pass. */
function checked(field: Field<string>, refuse: (text: string) => string | false): Field<string> {
  // `refuse` gives a sentence to stop with, or false to let the text pass. For a watermark of
  // three spaces, trimming leaves '', the sentence is thrown, and `call` isn't reached. Otherwise
  // the trimmed text is returned, so outer spaces are not sent.
  const read = (shown: string) => {
    const text = trim(shown)
    const sentence = refuse(text)
    if (sentence) throw new FormatError(sentence)
    return text
  }
  // Only `read` is replaced; label, hint and start text of the given field stay.
  return { ...field, read }
}

const password: Field<string> = {
  ...secret('设置密码', { hint: '至少 4 位' }),
  // The password is deliberately left untrimmed, as spaces are part of it. Lengths count UTF-16
  // units and both ends are allowed: 4 and 64 pass, 3 and 65 are refused.
  read(shown) {
    if (shown.length < 4) throw new FormatError('打开密码至少 4 位')
    if (shown.length > 64) throw new FormatError('打开密码最多 64 位')
    return shown
  },
}

const pages: Field<string> = {
  ...line('指定页码（可选）'),
  note: '留空为全部页；多个页码用英文逗号分隔，如 1,3,5；连续的页可写成 8-20',
  // A blank text, even one of spaces only, becomes '', which stands for all pages as the note
  // says. Anything else is left to `pageNumbers` to read or refuse.
  read: (shown) => (trim(shown) ? pageNumbers(shown) : ''),
}

/**
 * Shown as text but read as a number, hence the two type arguments: '24' in the field becomes 24
 * in `call`.
 */
const margin: Field<string, number> = {
  label: '边距（点）',
  start: '24',
  control: { kind: 'line', hint: '默认 24，可填 0–200', unit: 'pt', inputMode: 'numeric' },
  // `narrow` runs before the parsing. Text that gives no integer and integers outside 0–200 end in
  // the same sentence; 0 and 200 themselves pass.
  read(shown) {
    const points = parseInteger(narrow(shown))
    if (points === undefined || points < 0 || points > 200) {
      throw new FormatError('边距请填 0–200 之间的整数（单位：点）')
    }
    return Number(points)
  },
}

/**
 * The keys are what `compressPdf` receives, and they also look up `qualityDetails`. A new strength
 * therefore needs an entry in both objects.
 */
const qualities = { high: '高清优先', balanced: '均衡', max: '极致压缩' }
const qualityDetails = {
  high: '保留更多细节，体积约降 10–30%',
  balanced: '画质与体积平衡，体积约降 30–50%',
  max: '体积最小，体积约降 50–70%',
}

/**
 * The keys go to `addSignature` as the position; only the labels are free to change.
 */
const corners = { bottom_right: '右下角', bottom_left: '左下角', top_right: '右上角', top_left: '左上角' }

export const pdfTools: Readonly<Record<string, AnyPdfTool>> = {
  'pdf-merge': pdfTool({
    takes: severalPdfs,
    action: '开始合并',
    // The files are passed on in list order, which is the promise made in the notes.
    call: (files) => PdfFunctionsApi.mergePdfs(files),
    word: 'merged',
    notes: ['合并顺序就是列表顺序，可上下调整', '保留原 PDF 页面尺寸与清晰度，不重新排版'],
  }),
  'pdf-split': pdfTool({
    takes: onePdf,
    action: '开始拆分',
    call: ([file]) => PdfFunctionsApi.splitPdf(file),
    word: 'split',
    notes: [
      '服务端按页拆分并打包成 ZIP 压缩包，保存后解压即可得到单页 PDF',
      '拆分后的文件名以服务端返回为准，本页会按实际格式保存',
    ],
  }),
  'pdf-compress': pdfTool({
    takes: onePdf,
    action: '开始压缩',
    settings: { title: '压缩强度', icon: TuneRounded, subtitle: ({ quality }) => qualityDetails[quality] },
    fields: { quality: choice('压缩强度', qualities) },
    call: ([file], { quality }) => PdfFunctionsApi.compressPdf(file, quality),
    notSmaller: '这个 PDF 按所选强度不会更小。可换更强的压缩，或直接使用原文件',
    word: 'compressed',
    notes: ['压缩会重新编码页面图像，文字型 PDF 体积下降有限', '扫描件、图片型 PDF 压缩效果最明显'],
  }),
  'pdf-encrypt': pdfTool({
    takes: onePdf,
    action: '开始加密',
    settings: { title: '打开密码', icon: LockRounded, subtitle: '加密后打开 PDF 需要输入该密码，请务必自行保存' },
    fields: { password, again: secret('再次输入密码') },
    // The two entries can only be compared here, because a field's `read` sees nothing but its own
    // text. Throwing before `encryptPdf` keeps a mistyped password from being used on the file.
    call([file], { password, again }) {
      if (again !== password) throw new FormatError('两次输入的密码不一致')
      return PdfFunctionsApi.encryptPdf(file, password)
    },
    word: 'encrypted',
    notes: ['加密后打开文件需要输入密码，请务必自行记住', '密码由服务端写入 PDF，本机与服务端都不做密码托管'],
  }),
  'pdf-watermark': pdfTool({
    takes: onePdf,
    action: '添加水印',
    settings: { title: '水印文字', icon: BrandingWatermarkRounded },
    fields: {
      watermark: checked(
        line('水印内容', { start: 'CONFIDENTIAL', hint: '例如 CONFIDENTIAL、内部资料' }),
        (text) => text === '' && '请输入水印文字',
      ),
      pages,
    },
    // `pages` is '' when the field was left blank, so it is passed on in either case.
    call: ([file], { watermark, pages }) => PdfFunctionsApi.addWatermark(file, watermark, pages),
    word: 'watermarked',
    notes: ['水印为文字水印，默认加在全部页面', '如需只标记部分页面，请填写英文逗号分隔的页码'],
  }),
  'pdf-signature': pdfTool({
    takes: onePdf,
    action: '添加签名',
    settings: { title: '签名设置', icon: DrawRounded },
    fields: {
      text: checked(
        line('签名文字', { hint: '例如 张三 / 2026-11-15 / 已审核' }),
        (text) => text === '' && '请输入签名文字',
      ),
      position: choice('位置', corners),
      margin,
    },
    call: ([file], { text, position, margin }) => PdfFunctionsApi.addSignature(file, text, position, margin),
    word: 'signed',
    notes: ['签名为文字签名，可选择四个角落并设置边距', '签名会写入页面内容，保存后不可撤销'],
  }),
  'image-to-pdf': pdfTool({
    takes: pictures,
    action: '生成 PDF',
    call: (files) => PdfFunctionsApi.imagesToPdf(files),
    word: 'images',
    notes: ['图片顺序就是生成的页面顺序', '长宽比不一致的图片会按原图比例排入页面'],
  }),
}
