import { readBytes } from '@/core/read_file'
import { service } from '@/platform/workers/service'

const docxReader = () => import('@/domain/services/documents/docx_reader')
const docxWriter = () => import('@/domain/services/documents/docx_writer')
const xlsxReader = () => import('@/domain/services/documents/xlsx_reader')
const xlsxWriter = () => import('@/domain/services/documents/xlsx_writer')

/** Each brings its code only when it runs, and only into the worker. */
const operations = {
  docxToMarkdown: async (file: File) => (await docxReader()).docxToMarkdown(await readBytes(file)),
  markdownToDocx: async (text: string) => (await docxWriter()).markdownToDocx(text),
  xlsxToJson: async (file: File) => (await xlsxReader()).xlsxToJson(await readBytes(file)),
  jsonToXlsx: async (text: string) => (await xlsxWriter()).jsonToXlsx(text),
}

export const officeService = service(
  operations,
  () => new Worker(new URL('./office_worker.ts', import.meta.url), { type: 'module' }),
  { always: ['docxToMarkdown', 'markdownToDocx', 'xlsxToJson', 'jsonToXlsx'] },
)
