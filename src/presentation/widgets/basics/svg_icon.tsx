import type { ReactNode, SVGProps } from 'react'
import styles from './svg_icon.module.css'

/** An icon as large as the text around it says, and in its colour. */
export default function SvgIcon({ className = '', ...props }: SVGProps<SVGSVGElement>) {
  return <svg className={`${styles.icon} ${className}`} viewBox="0 0 24 24" aria-hidden="true" {...props} />
}

/** The icon package makes its icons with this. The build puts it in the place of that package's own function. */
export function createSvgIcon(shape: ReactNode): typeof SvgIcon {
  return (props) => <SvgIcon {...props}>{shape}</SvgIcon>
}
