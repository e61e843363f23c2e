/** What a form or the head of a letter calls its entries, as in "姓名：", and not who speaks. */
export const label = /^[^\d\s\p{P}][^\p{P}]{0,7}[：:](?![:/“])\s*\S/u

const lonelyLabel = /^[^\d\s\p{P}][^\p{P}]{0,7}[：:]$/u

/** A number to call or an address to write to, with its label. */
const contact =
  /^([^\d\s\p{P}]{1,4}[：:]\s*)?(\+?(\d[\d\s-]{5,14}\d)|[\w.+-]+@[\w-]+(\.[\w-]+)+|(https?:\/\/|www\.)[\w.-]+\/?)$/u

/** Whether the next line is an entry of its own, though it may have had no room beside the one before. */
export function isNewEntry(last: string, next: string): boolean {
  if (lonelyLabel.test(next)) return /[：:。！？）]$/.test(last)
  // A sentence may lead to an address, and a long one may go on in the next line.
  return (contact.test(last) && /^([+\d]|\p{Script=Han}|.*@)/u.test(next)) || (contact.test(next) && label.test(last))
}
