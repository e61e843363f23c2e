import * as ChineseConversionTools from '@/domain/services/text/chinese_conversion_tools'
import { serveInWorker } from '@/platform/workers/run_in_worker'

serveInWorker(ChineseConversionTools)
