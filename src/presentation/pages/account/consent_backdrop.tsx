/*
 * Draws a still, wordless sketch of a home screen as one SVG that screen readers skip. Coordinates
 * belong to a 390 by 844 view box; `slice` enlarges it until it covers the space, and cuts the
 * overhang equally on both sides.
 */
import styles from './consent_backdrop.module.css'

/**
 * Six cards, three columns of two. Steps of 120 and 126 leave gaps of 10 and 12 around cards of
 * 110 by 114. The last one starts at x = 260, y = 430 and ends at x = 370, which keeps the left
 * margin of 20 on the right.
 */
const cards = [0, 1, 2].flatMap((column) => [0, 1].map((row) => ({ x: 20 + column * 120, y: 304 + row * 126 })))

/** The home page as one sees it without glasses: header, banner, cards, list and tabs in the theme's colours. */
export function ConsentBackdrop() {
  return (
    <div className={styles.backdrop} aria-hidden="true">
      <svg aria-hidden="true" viewBox="0 0 390 844" preserveAspectRatio="xMidYMid slice">
        <g className={styles.accent}>
          <rect x="20" y="60" width="44" height="44" rx="14" />
          <rect x="20" y="130" width="350" height="150" rx="22" />
        </g>
        <g className={styles.ink}>
          <rect x="76" y="64" width="120" height="14" rx="7" />
          <rect x="76" y="86" width="180" height="10" rx="5" />
        </g>
        <circle className={styles.highlight} cx="318" cy="190" r="34" />
        <g className={styles.card}>
          {cards.map(({ x, y }) => (
            <rect key={`${x} ${y}`} x={x} y={y} width="110" height="114" rx="18" />
          ))}
          <rect x="20" y="560" width="350" height="170" rx="20" />
          <rect y="764" width="390" height="80" />
        </g>
        <g className={styles.second}>
          {[49, 146, 243, 341].map((x) => (
            <circle key={x} cx={x} cy="796" r="13" />
          ))}
          {[590, 640, 690].map((y) => (
            <rect key={y} x="38" y={y} width="36" height="28" rx="9" />
          ))}
        </g>
      </svg>
    </div>
  )
}
