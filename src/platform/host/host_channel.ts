import { HostError } from './host_error'

/**
 * What the app asks of its device, by named channels. Each is a module whose exports are the channel's methods,
 * answered by the browser and loaded when first used.
 */
const channels = {
  'tesselpack/result_file_exporter': () => import('./result_file_exporter_channel'),
  'tesselpack/device_info': () => import('./device_info_channel'),
  'tesselpack/screen_recorder': () => import('./screen_recorder_channel'),
  'tesselpack/torch': () => import('./torch_channel'),
  'tesselpack/huawei_login': () => import('./huawei_login_channel'),
  'ostrel_tool/live_photo': () => import('./live_photo_channel'),
}

type Name = keyof typeof channels
type Methods<N extends Name> = Awaited<ReturnType<(typeof channels)[N]>>
type Method<N extends Name, M extends keyof Methods<N>> = Extract<Methods<N>[M], (...args: never[]) => unknown>

export function hostChannel<N extends Name>(name: N) {
  return {
    async invoke<M extends keyof Methods<N>>(
      method: M,
      ...args: Parameters<Method<N, M>>
    ): Promise<Awaited<ReturnType<Method<N, M>>>> {
      const methods = await load(name)
      return (methods[method] as (...args: unknown[]) => Awaited<ReturnType<Method<N, M>>>)(...args)
    },
  }
}

async function load<N extends Name>(name: N): Promise<Methods<N>> {
  try {
    return (await channels[name]()) as Methods<N>
  } catch {
    throw new HostError('not_loaded', '这项功能没有加载成功，请检查网络后重试')
  }
}
