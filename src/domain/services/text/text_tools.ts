export * from './extract'
export * from './lines'
export * from './replace'
export * from './statistics'
