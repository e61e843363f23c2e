import { useEffect, useState } from 'react'
import styles from './file_picture.module.css'

interface FilePictureProps {
  file: { readonly bytes: Uint8Array<ArrayBuffer>; readonly mimeType: string }
  label: string
  /** Called when the file is no picture after all. */
  onError?: () => void
}

/** A made or decoded picture file as the browser shows it: an animation plays, and an SVG runs no scripts. */
export function FilePicture({ file: { bytes, mimeType }, label, onError }: FilePictureProps) {
  const [address, setAddress] = useState<string>()
  useEffect(() => {
    const made = URL.createObjectURL(new Blob([bytes], { type: mimeType }))
    setAddress(made)
    return () => URL.revokeObjectURL(made)
  }, [bytes, mimeType])
  return <img className={styles.picture} src={address} alt={label} onError={onError} />
}
