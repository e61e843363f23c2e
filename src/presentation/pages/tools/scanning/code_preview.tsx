import type { ReactNode } from 'react'
import { FilePicture } from '@/presentation/widgets/results/file_picture'
import styles from './code_preview.module.css'

interface CodePreviewProps {
  label: string
  file?: { readonly bytes: Uint8Array<ArrayBuffer>; readonly mimeType: string }
  square?: boolean
  /** Stands there while there is no code. */
  children: ReactNode
}

/** A made code on white paper. */
export function CodePreview({ label, file, square = false, children }: CodePreviewProps) {
  return (
    <div className={square ? `${styles.paper} ${styles.square}` : styles.paper}>
      {file ? <FilePicture file={file} label={label} /> : children}
    </div>
  )
}
