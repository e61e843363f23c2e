import { type Camera, openCamera } from '../camera'

/** The camera whose flash is on. Browsers reach the flash only through it. */
let camera: Camera | undefined
let switching: Promise<unknown> = Promise.resolve()

/** Asks for no permission: whether the flash really obeys shows itself when it is switched on. */
export async function isAvailable(): Promise<boolean> {
  const { mediaDevices } = navigator
  const supported: MediaTrackSupportedConstraints & { torch?: boolean } = mediaDevices?.getSupportedConstraints() ?? {}
  if (!supported.torch) return false
  return (await mediaDevices.enumerateDevices()).some(({ kind }) => kind === 'videoinput')
}

/** One switch after the other: a page that closes while the light comes on still puts it out. */
export function setTorch({ enabled }: { readonly enabled: boolean }): Promise<void> {
  const done = switching.then(() => (enabled ? switchOn() : switchOff()))
  switching = done.catch(() => {})
  return done
}

async function switchOn(): Promise<void> {
  camera ??= await openCamera('environment')
  try {
    await camera.setTorch(true)
  } catch (error) {
    switchOff()
    throw error
  }
}

function switchOff(): void {
  camera?.close()
  camera = undefined
}
