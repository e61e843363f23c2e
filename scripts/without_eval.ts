import { runInNewContext } from 'node:vm'
import type { Plugin } from 'vite'

const literal = String.raw`(?:"(?:[^"\\]|\\.)*"|'(?:[^'\\]|\\.)*')`
const madeOfTexts = new RegExp(String.raw`new self\.Function\((${literal}(?:, ${literal})*)\)`, 'g')

/** Sass makes some functions of texts while it runs, which the server forbids its pages. Here they become code. */
export const withoutEval: Plugin = {
  name: 'without-eval',
  transform(code, id) {
    if (!id.endsWith('sass.dart.js')) return undefined
    const written = code.replace(madeOfTexts, (_, texts: string) => {
      const parts: string[] = runInNewContext(`[${texts}]`)
      return `(function (${parts.slice(0, -1).join(', ')}) {${parts.at(-1)}})`
    })
    return { code: written, map: null }
  },
}
