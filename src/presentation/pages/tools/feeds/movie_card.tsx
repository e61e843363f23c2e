import MovieRounded from '@mui/icons-material/MovieRounded'
import { useState } from 'react'
import { type MovieLineResult, movieLinesText } from '@/domain/services/feeds/movie_lines'
import { Badge } from '@/presentation/widgets/basics/badge'
import { Button } from '@/presentation/widgets/basics/button'
import { LatePicture } from '@/presentation/widgets/basics/late_picture'
import { ExpandableCard } from '@/presentation/widgets/panels/expandable_card'
import styles from './movie_card.module.css'

interface MovieCardProps {
  movie: MovieLineResult
  onCopy: (text: string) => Promise<boolean>
}

export function MovieCard({ movie, onCopy }: MovieCardProps) {
  const { title, area, tags, directors, actors, image, zhLines, enLines } = movie
  const best = Math.floor(zhLines.length / 2)
  const about = [directors && `导演：${directors}`, actors && `演员：${actors}`].filter(Boolean)
  return (
    <ExpandableCard
      title={title}
      subtitle={[area, tags].filter(Boolean).join(' · ')}
      leading={<Poster key={image} address={image} />}
    >
      {about.length > 0 && <p className={styles.about}>{about.join('\n')}</p>}
      <div className={styles.lines}>
        {zhLines.map((line, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: lines have no names
          <p key={index}>{index === best ? <strong>{line}</strong> : line}</p>
        ))}
        {enLines.length > 0 && <p className={styles.english}>{enLines.join('\n')}</p>}
      </div>
      <Button variant="soft" onClick={() => onCopy(movieLinesText(movie))}>
        复制整组台词
      </Button>
    </ExpandableCard>
  )
}

function Poster({ address }: { address: string }) {
  const [isBroken, setIsBroken] = useState(!address)
  if (!isBroken) return <LatePicture className={styles.poster} src={address} alt="" onError={() => setIsBroken(true)} />
  return (
    <Badge size={44}>
      <MovieRounded />
    </Badge>
  )
}
