declare module 'espeak-ng' {
  /** Runs the command with its arguments and ends when that has ended. */
  export default function runESpeak(options: {
    arguments: readonly string[]
    /** Gives the next byte, null at the end. */
    stdin: () => number | null
    instantiateWasm(imports: WebAssembly.Imports, receive: (instance: WebAssembly.Instance) => void): object
  }): Promise<{ readonly FS: { readFile(path: string): Uint8Array<ArrayBuffer> } }>
}
