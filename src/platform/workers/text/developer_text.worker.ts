import * as DeveloperTextTools from '@/domain/services/text/developer_text_tools'
import { serveInWorker } from '@/platform/workers/run_in_worker'

serveInWorker(DeveloperTextTools)
