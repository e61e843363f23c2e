import { FormatError } from '@/core/errors'
import { parseInteger } from '@/core/number_text'
import { trim } from '@/core/text'
import { ToolField } from '@/presentation/widgets/fields/tool_field'

/** The same seed gives the same result again. */
export function SeedField(props: { value: string; onChange: (value: string) => void }) {
  return <ToolField label="固定随机种子（可选）" inputMode="numeric" {...props} />
}

/** Nothing for an empty field. */
export function seedOf(written: string): bigint | undefined {
  if (trim(written) === '') return undefined
  const seed = parseInteger(trim(written))
  if (seed === undefined) throw new FormatError('随机种子必须是整数，例如 42')
  return seed
}
