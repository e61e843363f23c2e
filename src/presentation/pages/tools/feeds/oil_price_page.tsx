import ExpandMoreRounded from '@mui/icons-material/ExpandMoreRounded'
import RefreshRounded from '@mui/icons-material/RefreshRounded'
import { type CSSProperties, type MouseEvent, useState } from 'react'
import { gatewayAddress } from '@/data/remote/online_address'
import { type OilPrices, provinces, readOilPrices } from '@/domain/services/feeds/oil_price'
import * as RemoteTextClient from '@/platform/http/remote_text_client'
import { useOnlineAnswer } from '@/presentation/models/use_online_answer'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useNavigator } from '@/presentation/routing/page_stack'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { chooseFromMenu } from '@/presentation/widgets/dialogs/choose_from_menu'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ToolBanner } from '@/presentation/widgets/panels/tool_banner'
import { AnswerSource } from '@/presentation/widgets/results/answer_source'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import styles from './oil_price_page.module.css'

const fuels: readonly (readonly [label: string, key: keyof OilPrices, color: string])[] = [
  ['92#', 'p92', '#2a9558'],
  ['95#', 'p95', '#3a80e0'],
  ['98#', 'p98', '#9061e8'],
  ['柴油', 'p0', '#d97116'],
]

const provinceMenu = Object.fromEntries(provinces.map((name) => [name, name]))

export function OilPricePage({ tool }: ToolPageProps) {
  const [province, setProvince] = useState('北京')
  const navigator = useNavigator()
  const task = useOnlineAnswer({
    subject: province,
    async ask(signal) {
      const address = gatewayAddress('vantor/oil-price', { province })
      const { text, source } = await RemoteTextClient.getWithSource(address, { signal })
      return { prices: readOilPrices(text), source }
    },
    failed: '加载失败：',
  })
  const { busy, result } = task

  const choose = async ({ currentTarget }: MouseEvent<HTMLElement>) => {
    const chosen = await chooseFromMenu(navigator, currentTarget, provinceMenu, province)
    // The one that is shown is asked for anew.
    if (chosen === province) task.load()
    else if (chosen) setProvince(chosen)
  }

  return (
    <ToolPageChrome tool={tool} task={task}>
      <ToolBanner title="今日油价" color="#17365f">
        <Button
          className={styles.province}
          endIcon={<ExpandMoreRounded />}
          aria-label={`地区：${province}`}
          aria-haspopup="menu"
          onClick={choose}
        >
          {province}
        </Button>
      </ToolBanner>
      {result && (
        <>
          <dl className={styles.prices} data-result>
            {fuels.map(([label, key, color]) => (
              <SoftPanel key={key} className={styles.price}>
                <dt style={{ '--fuel': color } as CSSProperties}>{label}</dt>
                <dd>
                  <strong>¥ {result.prices[key]}</strong> <span>/ 升</span>
                </dd>
              </SoftPanel>
            ))}
          </dl>
          <p className={styles.time}>更新时间：{result.prices.time}</p>
          <AnswerSource source={result.source} />
        </>
      )}
      {!result &&
        (busy ? (
          <EmptyResult busy busyText="正在获取…" />
        ) : (
          <Button variant="outlined" startIcon={<RefreshRounded />} onClick={task.load}>
            重试
          </Button>
        ))}
    </ToolPageChrome>
  )
}
