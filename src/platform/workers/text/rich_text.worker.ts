import * as RichTextTools from '@/domain/services/text/rich_text_tools'
import { serveInWorker } from '@/platform/workers/run_in_worker'

serveInWorker(RichTextTools)
