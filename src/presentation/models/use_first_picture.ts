import { useEffect, useState } from 'react'
import { readPictures } from '@/platform/media/media_reader'

/** Sharp on a phone, and quick also with 4K. */
const width = 720

/** What a clip begins with; nothing until it is read, and where the browser can't decode it. */
export function useFirstPicture(clip: Blob | undefined): Blob | undefined {
  const [read, setRead] = useState<{ readonly clip: Blob; readonly picture?: Blob }>()
  useEffect(() => {
    if (!clip) return
    const leaving = new AbortController()
    readPictures(clip, [0], { width, signal: leaving.signal }).then(
      (pictures) => setRead({ clip, picture: pictures?.[0]?.bytes }),
      // It only decorates.
      () => {},
    )
    return () => leaving.abort()
  }, [clip])
  return read && read.clip === clip ? read.picture : undefined
}
