import * as TextTools from '@/domain/services/text/text_tools'
import { serveInWorker } from '@/platform/workers/run_in_worker'

serveInWorker(TextTools)
