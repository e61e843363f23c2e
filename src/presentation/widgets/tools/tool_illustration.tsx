import { type ComponentProps, type ComponentType, type ReactNode, useState } from 'react'

interface ToolIllustrationProps {
  path: string | undefined
  className?: string
  /** `LatePicture` for one below the first screen. */
  as?: ComponentType<ComponentProps<'img'>> | 'img'
  /** In its place when there is no such picture. */
  fallback: ReactNode
}

/** A tool's drawing. Its place has a size of its own, so nothing moves when the picture comes. */
export function ToolIllustration({ path, className, as: Picture = 'img', fallback }: ToolIllustrationProps) {
  const [missing, setMissing] = useState<string>()
  if (!path || missing === path) return fallback
  return <Picture src={path} alt="" className={className} decoding="async" onError={() => setMissing(path)} />
}
