import { Marked } from 'marked'

/** GitHub's dialect. A footnote's text is no address: it becomes a paragraph, and the sign for it stays as it is. */
export const markdown = new Marked({
  tokenizer: {
    def: (source) => (/^ {0,3}\[\^/.test(source) ? undefined : false),
  },
})
