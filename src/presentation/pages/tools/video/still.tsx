import type { CSSProperties } from 'react'
import type { VideoFrameResult } from '@/domain/services/media/media_model'
import { useFileAddress } from '@/presentation/models/use_file_address'

interface StillProps {
  frame: VideoFrameResult
  /** For pictures that say something; others decorate. */
  label?: string
  className?: string
  style?: CSSProperties
}

/** A picture taken from a clip. */
export function Still({ frame, label = '', className, style }: StillProps) {
  return <img className={className} style={style} src={useFileAddress(frame.bytes)} alt={label} />
}
