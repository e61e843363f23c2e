import { useState } from 'react'
import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { useOnlineAnswer } from './use_online_answer'

const replies = new Map<string, (text: string) => void>()

function Page() {
  const [city, setCity] = useState('北京')
  const { result, notice } = useOnlineAnswer({
    ask: () =>
      new Promise<{ text: string; source: undefined }>((reply) =>
        replies.set(city, (text) => reply({ text, source: undefined })),
      ),
    subject: city,
    done: `${city}已更新`,
  })
  return (
    <>
      {['北京', '上海'].map((name) => (
        <button key={name} type="button" onClick={() => setCity(name)}>
          {name}
        </button>
      ))}
      <output>{`${city}：${result?.text} ${notice?.text}`}</output>
    </>
  )
}

test('an answer belongs to the subject that is chosen, however late it comes', async () => {
  const screen = await render(<Page />)
  const shown = screen.getByRole('status')
  replies.get('北京')?.('晴')
  await expect.element(shown).toHaveTextContent('北京：晴 北京已更新')
  await screen.getByText('上海', { exact: true }).click()
  await expect.element(shown).toHaveTextContent('上海：undefined undefined')
  await screen.getByText('北京', { exact: true }).click()
  replies.get('上海')?.('雨')
  replies.get('北京')?.('阴')
  await expect.element(shown).toHaveTextContent('北京：阴 北京已更新')
})
