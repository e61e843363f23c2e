import * as ChineseConversionTools from '@/domain/services/text/chinese_conversion_tools'
import { serveInWorker } from './run_in_worker'

serveInWorker(ChineseConversionTools)
