import PhoneAndroidRounded from '@mui/icons-material/PhoneAndroidRounded'
import { gatewayAddress } from '@/data/remote/online_address'
import { readPhoneLocation } from '@/domain/services/feeds/query_replies'
import { PhonePlace } from './phone_place'
import { type AnyQuery, query } from './query'

export const queries: Readonly<Record<string, AnyQuery>> = {
  'phone-location': query({
    action: ['查询归属地', PhoneAndroidRounded],
    question: {
      title: '手机号码',
      hint: '输入11位手机号',
      subtitle: '号码只在本应用自己的服务中查询，不会发给第三方',
      inputMode: 'tel',
      fault: (phone) => (/^1\d{10}$/.test(phone) ? undefined : '请输入11位中国大陆手机号'),
    },
    address: (phone) => gatewayAddress('vantor/phone-location', { phone }),
    read: readPhoneLocation,
    View: PhonePlace,
  }),
}
