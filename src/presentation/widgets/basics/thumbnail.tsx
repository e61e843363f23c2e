import { useEffect, useRef } from 'react'

/** A small picture that is there already. */
export function Thumbnail({ picture, className }: { picture: ImageBitmap; className?: string }) {
  const canvas = useRef<HTMLCanvasElement>(null)
  useEffect(() => {
    const context = canvas.current?.getContext('2d')
    context?.clearRect(0, 0, picture.width, picture.height)
    context?.drawImage(picture, 0, 0)
  }, [picture])
  return <canvas ref={canvas} className={className} width={picture.width} height={picture.height} aria-hidden />
}
