import { FormatError } from '@/core/errors'
import { Exact, fraction } from '@/core/exact'
import { narrow } from '@/core/number_text'
import type { Outcome } from './outcome'

export type Matrix = readonly (readonly Exact[])[]
export type MatrixOperation = 'add' | 'subtract' | 'multiply' | 'transpose' | 'determinant' | 'inverse'

const largest = 8

/** One line a row, numbers or fractions between spaces or commas. */
export function readMatrix(name: string, text: string): Matrix {
  const rows = narrow(text)
    .replace(/\]\s*,\s*\[/g, '\n')
    .replace(/[[\]()|]/g, ' ')
    .split(/[\n;]/)
    .map((row) => row.split(/[\s,、]+/).filter(Boolean))
    .filter((row) => row.length > 0)
  if (rows.length === 0) throw new FormatError(`请输入${name}`)
  if (rows.some((row) => row.length !== rows[0]?.length)) throw new FormatError('每行的数字个数必须相同')
  if (rows.length > largest || (rows[0]?.length ?? 0) > largest) throw new FormatError('矩阵不能超过 8 行 8 列')
  return rows.map((row) => row.map((cell) => readCell(name, cell)))
}

function readCell(name: string, cell: string): Exact {
  const [over, under, ...more] = cell.split('/').map((part) => Exact.parse(part))
  const isFraction = cell.includes('/')
  if (!over || more.length > 0 || (isFraction && !under)) throw new FormatError(`${name} 中有无效的数字：${cell}`)
  if (under?.isZero) throw new FormatError('分母不能为 0')
  return under ? over.by(under) : over
}

export function compute(operation: MatrixOperation, a: Matrix, b?: Matrix): Outcome {
  if (operation === 'determinant') return { headline: fraction(eliminated(a).determinant) }
  const result = resultOf(operation, a, b ?? [])
  const rows = result.map((row) => row.map(fraction))
  return {
    headline: rows.map((row) => row.join(' ')).join('\n'),
    table: { file: 'matrix.csv', columns: rows[0]?.map((_, at) => `第 ${at + 1} 列`) ?? [], rows, isAnswer: true },
  }
}

function resultOf(operation: Exclude<MatrixOperation, 'determinant'>, a: Matrix, b: Matrix): Matrix {
  switch (operation) {
    case 'transpose':
      return a[0]?.map((_, column) => a.map((row) => cell(row, column))) ?? []
    case 'inverse': {
      const { inverse } = eliminated(a)
      if (!inverse) throw new FormatError('行列式为 0，没有逆矩阵')
      return inverse
    }
    case 'multiply':
      if (a[0]?.length !== b.length) throw new FormatError('A 的列数必须等于 B 的行数')
      return a.map(
        (row) =>
          b[0]?.map((_, column) =>
            row.reduce((sum, value, at) => sum.plus(value.times(cell(b[at] ?? [], column))), Exact.zero),
          ) ?? [],
      )
    default:
      if (a.length !== b.length || a[0]?.length !== b[0]?.length) throw new FormatError('两个矩阵的行数和列数必须相同')
      return a.map((row, y) =>
        row.map((value, x) => {
          const other = cell(b[y] ?? [], x)
          return operation === 'add' ? value.plus(other) : value.minus(other)
        }),
      )
  }
}

function cell(row: readonly Exact[], column: number): Exact {
  return row[column] ?? Exact.zero
}

/** Turns the matrix into the identity, step by step; the same steps turn the identity into the inverse. */
function eliminated(matrix: Matrix): { determinant: Exact; inverse?: Matrix } {
  const size = matrix.length
  if (size !== matrix[0]?.length) throw new FormatError('只有方阵才能计算')
  const rows = matrix.map((row, y) => [...row, ...row.map((_, x) => (x === y ? Exact.one : Exact.zero))])
  let determinant = Exact.one
  for (let column = 0; column < size; column++) {
    const pivot = rows.findIndex((row, y) => y >= column && !cell(row, column).isZero)
    if (pivot < 0) return { determinant: Exact.zero }
    if (pivot !== column) {
      const [one, other] = [rows[column] ?? [], rows[pivot] ?? []]
      rows[column] = other
      rows[pivot] = one
      determinant = determinant.negated()
    }
    const leading = cell(rows[column] ?? [], column)
    determinant = determinant.times(leading)
    const reduced = (rows[column] ?? []).map((value) => value.by(leading))
    for (const [y, row] of rows.entries()) {
      if (y === column) continue
      const factor = cell(row, column)
      rows[y] = row.map((value, x) => value.minus(factor.times(cell(reduced, x))))
    }
    rows[column] = reduced
  }
  return { determinant, inverse: rows.map((row) => row.slice(size)) }
}
