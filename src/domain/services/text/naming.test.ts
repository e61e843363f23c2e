import { expect, test } from 'vitest'
import { convertNamingStyle } from './naming'

test.each(['user_profile', 'UserProfile', 'user-profile', 'userProfile', 'USER PROFILE'])(
  '%s in every style',
  (name) => {
    const styles = ['camel', 'pascal', 'snake', 'kebab', 'constant'] as const
    expect(styles.map((style) => convertNamingStyle(name, style))).toEqual([
      'userProfile',
      'UserProfile',
      'user_profile',
      'user-profile',
      'USER_PROFILE',
    ])
  },
)

test('words end at capitals and at everything that is no ASCII letter or digit', () => {
  expect(convertNamingStyle('getXMLResponse2Code', 'snake')).toBe('get_xml_response2_code')
  expect(convertNamingStyle('allUserIDs', 'kebab')).toBe('all-user-ids')
  expect(convertNamingStyle('用户 name.é1', 'snake')).toBe('name_1')
  expect(() => convertNamingStyle('你好__', 'camel')).toThrow('请输入可转换的英文名称')
})
