import { mediaExtension } from '@/domain/services/media/media_model'
import { codecsService } from './browser_codecs/codecs_worker'
import { needsCore } from './needs_core'

/** A picked clip as the tools work on it. */
export async function openedClip(picked: File, signal?: AbortSignal): Promise<File> {
  // Phones hand over some files without an extension. What they are is read from them. Names are no addresses with a query.
  const name = picked.name.replaceAll('?', '')
  const file = new File([picked], mediaExtension(name) ? name : `${name}.mp4`)
  const mended = (await needsCore(file)) ? undefined : await codecsService.run('mendedClip', [file], signal)
  return mended ? new File([mended], file.name) : file
}
