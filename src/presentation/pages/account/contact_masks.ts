/** Enough of a phone number to know it again. */
export function maskPhone(phone = ''): string {
  if (phone === '') return '未绑定'
  return phone.length < 7 ? phone : `${phone.slice(0, 3)}****${phone.slice(-4)}`
}

export function maskEmail(email = ''): string {
  if (email === '') return '未绑定'
  const at = email.indexOf('@')
  return at < 2 ? email : `${email.slice(0, 1)}***${email.slice(at)}`
}
