/** One of the app's sounds, ready to be played. */
export async function readSound(context: AudioContext, url: string): Promise<AudioBuffer> {
  const answer = await fetch(url).catch(() => undefined)
  if (!answer?.ok) throw new Error('声音没有加载，请检查网络后重试')
  return context.decodeAudioData(await answer.arrayBuffer())
}
