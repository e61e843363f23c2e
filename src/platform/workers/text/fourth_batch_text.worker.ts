import * as FourthBatchTextTools from '@/domain/services/text/fourth_batch_text_tools'
import { serveInWorker } from '@/platform/workers/run_in_worker'

serveInWorker(FourthBatchTextTools)
