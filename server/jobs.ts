import type * as Inpaint from './images/inpaint_job'

/** Heavy work by its name. Each loads its own code, so that a thread holds only what it needs. */
export const jobs = {
  inpaint: async (...args: Parameters<typeof Inpaint.inpaint>) =>
    (await import('./images/inpaint_job')).inpaint(...args),
}

export type Jobs = typeof jobs
