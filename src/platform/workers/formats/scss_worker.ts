import { service } from '@/platform/workers/service'

/** Sass is large: it comes only when it runs, and only into the worker. */
export const scssService = service(
  {
    compileScss: async (source: string, minify: boolean) =>
      (await import('@/domain/services/formats/scss_tools')).compile(source, minify),
  },
  () => new Worker(new URL('./scss_worker.ts', import.meta.url), { type: 'module' }),
  {
    always: ['compileScss'],
    limit: { seconds: 20, sentence: '转换超过 20 秒，已停止。请检查 SCSS 中的循环' },
  },
)
