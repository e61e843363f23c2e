/** A refusal by the device. Callers go by the code, such as "share_cancelled". */
export class HostError extends Error {
  override readonly name = 'HostError'
  readonly code: string

  constructor(code: string, message = code) {
    super(message)
    this.code = code
  }
}
