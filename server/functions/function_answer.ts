/** What a function gives: its data, or why there are none. */
export type FunctionAnswer = { readonly data: unknown } | { readonly code: number; readonly message: string }
