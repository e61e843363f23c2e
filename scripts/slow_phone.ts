import type { Browser, CDPSession } from 'playwright'

/** How much slower than this machine the measured phone is. */
const slowdown = 4

/**
 * A phone for measuring how the app starts. The driver's own pages report all that happens in them, which makes starts a
 * quarter slower: these only take orders.
 */
export class SlowPhone {
  private lastOrder = 0
  private readonly answers = new Map<number, (answer: Answer) => void>()

  private constructor(
    private readonly session: CDPSession,
    private readonly browserContextId: string,
  ) {
    session.on('Target.receivedMessageFromTarget', ({ message }) => {
      const answer: Answer = JSON.parse(message)
      this.answers.get(answer.id)?.(answer)
      this.answers.delete(answer.id)
    })
  }

  /** One that has nothing of the app. */
  static async make(browser: Browser): Promise<SlowPhone> {
    const session = await browser.newBrowserCDPSession()
    const { browserContextId } = await session.send('Target.createBrowserContext')
    return new SlowPhone(session, browserContextId)
  }

  async open(address: string, speed: 'slow' | 'full' = 'slow'): Promise<SlowPage> {
    const { browserContextId } = this
    const { targetId } = await this.session.send('Target.createTarget', { url: 'about:blank', browserContextId })
    const { sessionId } = await this.session.send('Target.attachToTarget', { targetId })
    const order = async (method: string, params: object) => {
      const id = ++this.lastOrder
      const answered = new Promise<Answer>((resolve) => this.answers.set(id, resolve))
      await this.session.send('Target.sendMessageToTarget', {
        sessionId,
        message: JSON.stringify({ id, method, params }),
      })
      const { result, error } = await answered
      if (error) throw new Error(`${method}: ${error.message}`)
      return result
    }
    const size = { width: 390, height: 844, deviceScaleFactor: 1, mobile: true }
    await order('Emulation.setDeviceMetricsOverride', size)
    await order('Emulation.setTouchEmulationEnabled', { enabled: true })
    if (speed === 'slow') await order('Emulation.setCPUThrottlingRate', { rate: slowdown })
    // The browser is busy with its own window at first.
    await new Promise((rested) => setTimeout(rested, 1000))
    await order('Page.navigate', { url: address })
    return new SlowPage(order, () => this.session.send('Target.closeTarget', { targetId }))
  }

  async discard(): Promise<void> {
    const { browserContextId } = this
    await this.session.send('Target.disposeBrowserContext', { browserContextId })
    await this.session.detach()
  }
}

interface Answer {
  readonly id: number
  // biome-ignore lint/suspicious/noExplicitAny: each order has an answer of its own
  readonly result?: any
  readonly error?: { readonly message: string }
}

export class SlowPage {
  constructor(
    private readonly order: (method: string, params: object) => Promise<Answer['result']>,
    readonly close: () => Promise<unknown>,
  ) {}

  /** Runs a function in the page, which knows nothing but its arguments. */
  async evaluate<Given extends unknown[], Result>(
    run: (...given: Given) => Result | Promise<Result>,
    ...given: Given
  ): Promise<Result> {
    const expression = `(${run})(...${JSON.stringify(given)})`
    const options = { expression, awaitPromise: true, returnByValue: true }
    const { result, exceptionDetails } = await this.order('Runtime.evaluate', options)
    if (exceptionDetails) throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text)
    return result.value
  }

  async press(key: string): Promise<void> {
    const text = key.length === 1 ? key : undefined
    const code = text ? undefined : { windowsVirtualKeyCode: { Backspace: 8 }[key] }
    await this.order('Input.dispatchKeyEvent', { type: 'keyDown', key, text, ...code })
    await this.order('Input.dispatchKeyEvent', { type: 'keyUp', key, ...code })
  }
}
