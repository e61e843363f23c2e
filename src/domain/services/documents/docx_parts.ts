import { type Attributes, readElements } from './office_package'

/** Elements and attributes are named "w:val" or, in some files, "val". */
export function wordAttribute(attributes: Attributes | undefined, name: string): string | undefined {
  return attributes?.[`w:${name}`] ?? attributes?.[name]
}

/** The text can be read without these parts: what is damaged counts as missing. */
export function readAside(part: Uint8Array | undefined, open: (name: string, attributes: Attributes) => void): void {
  if (!part) return
  try {
    readElements(part, '', { open })
  } catch {}
}
