import type * as Inpaint from '../images/inpaint_job'
import type * as LivePhoto from '../live_photo/live_photo_job'
import type * as Pdf from '../pdf/pdf_functions'
import type * as Presentation from '../presentations/make_presentation'

/** Heavy work by its name. Each loads its own code, so that its process holds only what it needs. */
export const jobs = {
  inpaint: async (...args: Parameters<typeof Inpaint.inpaint>) =>
    (await import('../images/inpaint_job')).inpaint(...args),
  livePhoto: async (...args: Parameters<typeof LivePhoto.makeLivePhoto>) =>
    (await import('../live_photo/live_photo_job')).makeLivePhoto(...args),
  pdf: async (...args: Parameters<typeof Pdf.runPdfFunction>) =>
    (await import('../pdf/pdf_functions')).runPdfFunction(...args),
  presentation: async (...args: Parameters<typeof Presentation.makePresentation>) =>
    (await import('../presentations/make_presentation')).makePresentation(...args),
}

export type Jobs = typeof jobs
