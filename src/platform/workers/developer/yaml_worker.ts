import { service } from '@/platform/workers/service'

const yaml = () => import('@/domain/services/developer/yaml')

/** The reader is large: it comes only when it runs, and only into the worker. */
export const yamlService = service(
  {
    yamlToJson: async (text: string, indented: boolean) => (await yaml()).yamlToJson(text, indented),
    formatYaml: async (text: string, compress: boolean) => (await yaml()).formatYaml(text, compress),
  },
  () => new Worker(new URL('./yaml_worker.ts', import.meta.url), { type: 'module' }),
  { always: ['yamlToJson', 'formatYaml'] },
)
