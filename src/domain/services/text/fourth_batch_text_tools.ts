export * from './sort_lines'
