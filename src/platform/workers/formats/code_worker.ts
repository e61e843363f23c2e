import * as JavaScriptObfuscatorTools from '@/domain/services/formats/javascript_obfuscator_tools'
import * as SqlFormatTools from '@/domain/services/formats/sql_format_tools'
import * as XmlFormatTools from '@/domain/services/formats/xml_format_tools'
import { service } from '@/platform/workers/service'

export const codeService = service(
  {
    formatXml: XmlFormatTools.format,
    formatSql: SqlFormatTools.format,
    transformJavaScript: JavaScriptObfuscatorTools.transform,
  },
  () => new Worker(new URL('./code_worker.ts', import.meta.url), { type: 'module' }),
)
