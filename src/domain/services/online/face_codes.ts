import { listIn, memberOf, objectIn, readReply, textIn } from '@/core/reply'

/** A face for a character of a game, which the game takes as a code. */
export interface FacePreset {
  readonly picture: string
  readonly name?: string
  readonly code: string
}

export function readFacePresets(text: string): readonly FacePreset[] {
  return listIn(objectIn(readReply(text), 'data'), 'data').map((item) => {
    const preset = memberOf(item)
    return {
      picture: textIn(preset, 'pic1') ?? '',
      name: textIn(preset, 'settingTitle'),
      code: textIn(preset, 'settingId') ?? '',
    }
  })
}
