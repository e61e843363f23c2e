/** Sent with every answer. Isolation gives the page shared memory and still lets it show other sites in frames. */
export const pageHeaders = {
  'Document-Isolation-Policy': 'isolate-and-credentialless',
  'X-Content-Type-Options': 'nosniff',
  'Content-Security-Policy': "frame-ancestors 'self'",
}
