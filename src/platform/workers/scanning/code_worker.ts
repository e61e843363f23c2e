import * as QrCodeImageTools from '@/domain/services/scanning/qr_code_image_tools'
import * as CodeJobs from '@/platform/images/code_jobs'
import { service } from '@/platform/workers/service'

export const codeService = service(
  { ...CodeJobs, generateQrCode: QrCodeImageTools.generate },
  () => new Worker(new URL('./code_worker.ts', import.meta.url), { type: 'module' }),
  { always: ['scanQrCodes', 'repairQrCode', 'generateQrCode'] },
)
