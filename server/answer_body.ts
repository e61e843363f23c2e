import type { Readable } from 'node:stream'
import { setImmediate } from 'node:timers/promises'

/**
 * A stream as the body of an answer. `Readable.toWeb` throws where nobody catches it, which ends the server, when an
 * answer is given up while more of it is coming.
 */
export function answerBody(content: Readable): ReadableStream<Uint8Array> {
  const parts = content[Symbol.asyncIterator]()
  return new ReadableStream({
    async pull(controller) {
      // One part in each round of the event loop, so that an endless answer holds up nobody else's.
      await setImmediate()
      const { done, value } = await parts.next().catch(withoutDetails)
      if (done) controller.close()
      else controller.enqueue(value)
    },
    cancel: () => giveUp(content),
  })
}

/** What breaks off is shown on the console, where the address of a site and pieces of what it sent don't belong. */
function withoutDetails({ message }: Error): never {
  throw new Error(message)
}

/** Ends what nobody wants any more. Some streams then say that they were ended, which would end the server. */
export function giveUp(content: Readable): void {
  content.on('error', () => {}).destroy()
}
