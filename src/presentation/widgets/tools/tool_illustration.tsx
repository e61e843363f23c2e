import { type ReactNode, useState } from 'react'

interface ToolIllustrationProps {
  path: string | undefined
  className?: string
  /** In its place when there is no such picture. */
  fallback: ReactNode
}

/** A tool's drawing. Its place has a size of its own, so nothing moves when the picture comes. */
export function ToolIllustration({ path, className, fallback }: ToolIllustrationProps) {
  const [missing, setMissing] = useState<string>()
  if (!path || missing === path) return fallback
  return <img src={path} alt="" className={className} decoding="async" onError={() => setMissing(path)} />
}
