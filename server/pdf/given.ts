import type { StoredFile, Upload } from '../upload'

/** What a function on PDF files works on. */
export interface Given extends Upload {
  /** The first file, for functions that take one. */
  readonly file: StoredFile
  /** Its name without the ending. */
  readonly stem: string
  /** Tells the user what the result lacks. */
  readonly remark: (sentence: string) => void
}
