/** What builds of this app call themselves: for people, and as a number that a newer one exceeds. */
export const appVersion = '1.1.6'
export const appVersionCode = 1001006
