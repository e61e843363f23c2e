import type { VideoFrameResult } from '@/domain/services/media/media_model'
import { useFileAddress } from '@/presentation/models/use_file_address'

interface StillProps {
  frame: VideoFrameResult
  /** For pictures that say something; others decorate. */
  label?: string
  className?: string
}

/** A picture taken from a clip. */
export function Still({ frame, label = '', className }: StillProps) {
  return <img className={className} src={useFileAddress(frame.bytes)} alt={label} />
}
