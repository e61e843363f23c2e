/** How a text result is saved. */
export interface FileKind {
  readonly extension: string
  readonly type: string
  /** "导出 TXT" and the like unless given. */
  readonly label?: string
  /** The tool's id unless given, with the extension. */
  readonly name?: string
}

export const fileKinds = {
  txt: { extension: 'txt', type: 'text/plain;charset=utf-8' },
  json: { extension: 'json', type: 'application/json' },
  csv: { extension: 'csv', type: 'text/csv;charset=utf-8' },
  yaml: { extension: 'yaml', type: 'application/yaml' },
  html: { extension: 'html', type: 'text/html;charset=utf-8' },
  sql: { extension: 'sql', type: 'application/sql' },
  xml: { extension: 'xml', type: 'application/xml' },
} as const satisfies Record<string, FileKind>
