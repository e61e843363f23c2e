import { type ComponentProps, useEffect, useRef, useState } from 'react'

/** A picture that is asked for when it is nearly in view: browsers ask for those some screens away too. */
export function LatePicture({ src, ...others }: ComponentProps<'img'>) {
  const element = useRef<HTMLImageElement>(null)
  const [isNear, setIsNear] = useState(false)
  useEffect(() => {
    const near = new IntersectionObserver(
      (seen) => seen.some(({ isIntersecting }) => isIntersecting) && setIsNear(true),
      { rootMargin: '200px' },
    )
    if (element.current) near.observe(element.current)
    return () => near.disconnect()
  }, [])
  return <img alt="" decoding="async" {...others} ref={element} src={isNear ? src : undefined} />
}
