import { TextFormPage } from '@/presentation/pages/tools/frame/text_form'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { jsonForms } from './json_forms'
import { structuredDataForms } from './structured_data_forms'

const tools = { ...jsonForms, ...structuredDataForms }

export const FormatsPage = ({ tool }: ToolPageProps) => <TextFormPage tool={tool} rows={tools} />
