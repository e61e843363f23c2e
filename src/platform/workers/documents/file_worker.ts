import * as FileKind from '@/core/files/file_kind'
import * as ZipDirectory from '@/core/files/zip_directory'
import { normalizeLineBreaks } from '@/core/text'
import * as CsvTables from '@/domain/services/documents/csv_tables'
import * as JsonLines from '@/domain/services/documents/json_lines'
import { packResults } from '@/domain/services/documents/pdf_files'
import { service } from '@/platform/workers/service'

export const fileService = service(
  {
    ...CsvTables,
    ...FileKind,
    ...JsonLines,
    packResults,
    convertLineEndings: (text: string, ending: string) => normalizeLineBreaks(text).replaceAll('\n', ending),
    listZip: async (file: Blob) => ZipDirectory.zipEntriesCsv(await ZipDirectory.inspectZip(file)),
  },
  () => new Worker(new URL('./file_worker.ts', import.meta.url), { type: 'module' }),
  { always: ['identify', 'detectEncoding', 'listZip'] },
)
