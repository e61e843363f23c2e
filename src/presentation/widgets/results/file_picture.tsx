import { useMemo } from 'react'
import { useFileAddress } from '@/presentation/models/use_file_address'
import styles from './file_picture.module.css'

interface FilePictureProps {
  file: { readonly bytes: Uint8Array<ArrayBuffer> | Blob; readonly mimeType: string }
  label: string
  /** Called when the file is no picture after all. */
  onError?: () => void
}

/** A made or decoded picture file as the browser shows it: an animation plays, and an SVG runs no scripts. */
export function FilePicture({ file: { bytes, mimeType }, label, onError }: FilePictureProps) {
  const file = useMemo(() => new Blob([bytes], { type: mimeType }), [bytes, mimeType])
  return <img className={styles.picture} src={useFileAddress(file)} alt={label} onError={onError} />
}
