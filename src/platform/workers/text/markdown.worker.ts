import * as MarkdownTools from '@/domain/services/text/markdown_tools'
import { serveInWorker } from '@/platform/workers/run_in_worker'

serveInWorker(MarkdownTools)
