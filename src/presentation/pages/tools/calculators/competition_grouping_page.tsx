import GroupsRounded from '@mui/icons-material/GroupsRounded'
import { group } from '@/domain/services/calculators/draws'
import { choice, wholeNumber } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { CalculatorPage, type Calculators, calculator } from './calculator_page'
import { drawSeed, namesField } from './draw_fields'

const calculators: Calculators = {
  'competition-grouping': calculator({
    action: ['开始计算', GroupsRounded],
    fields: {
      names: namesField('名单', 1000),
      by: choice('分法', { groups: '按组数', size: '按每组人数' }),
      amount: wholeNumber('数量', { min: 1, max: 1000, start: '2' }),
      seed: drawSeed,
    },
    compute: group,
  }),
}

export const CompetitionGroupingPage = ({ tool }: ToolPageProps) => (
  <CalculatorPage tool={tool} calculators={calculators} />
)
