import { Marked, type Tokens } from 'marked'

const han = /\p{Script=Han}/u
const mark = /[\p{P}\p{S}]/u
const emphasized = /^(\*{1,2})(?=[^\s*])([^*\n]*[^\s*])\1(?!\*)/
/** Addresses end where a Chinese sentence goes on. */
const address =
  /^(?:https?:\/\/|www\.)[^\s<\u2018-\u201f\u3000-\u303f\uff00-\uff65]+(?=[\u2018-\u201f\u3000-\u303f\uff00-\uff65])/i

/**
 * GitHub's dialect, as Chinese is written: "**注意：**请" is bold though no blank stands beside the stars, and "3~5天" has
 * nothing struck out. A footnote's text is no address: it becomes a paragraph, and the sign for it stays as it is.
 */
export const markdown = new Marked({
  tokenizer: {
    def: (source) => (/^ {0,3}\[\^/.test(source) ? undefined : false),
    del: (source) => (/^~[^~]/.test(source) ? undefined : false),
    emStrong(source, _masked, before = '') {
      // "10*20*30cm"
      if (/\d/.test(before) && /^\*\d/.test(source)) return undefined
      const [raw = '', stars = '', text = ''] = emphasized.exec(source) ?? []
      const isOpen = mark.test(text.charAt(0)) && han.test(before)
      const isClosed = mark.test(text.slice(-1)) && han.test(source.charAt(raw.length)) && !/\w/.test(before)
      if (!isOpen && !isClosed) return false
      const type = stars.length === 2 ? 'strong' : 'em'
      return { type, raw, text, tokens: this.lexer.inlineTokens(text) } satisfies Tokens.Strong | Tokens.Em
    },
    url(source) {
      const [raw] = address.exec(source) ?? []
      if (!raw) return false
      const href = /^www/i.test(raw) ? `http://${raw}` : raw
      return { type: 'link', raw, text: raw, href, tokens: [{ type: 'text', raw, text: raw }] }
    },
  },
})
