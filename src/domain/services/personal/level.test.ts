import { expect, test } from 'vitest'
import { directionText, isLevel, slopeText, tiltOf } from './level'

test.each([
  [0, 9.8, 0, 0, '0.0%'],
  [-9.8, 0, 0, 0, '0.0%'],
  [1, 9.7, 0, -5.9, '10.3%'],
  [0, 0, 9.8, 0, '0.0%'],
  [0, 0, -9.8, 0, '0.0%'],
  [3, 0, 9, 18.4, '33.3%'],
  [0, 7, 7, 0, '0.0%'],
  [0, 7.01, 7.01, 45, '100.0%'],
])('gravity along (%d, %d, %d) is an angle of %d° with a slope of %s', (x, y, z, angle, slope) => {
  const tilt = tiltOf({ x, y, z })
  expect(tilt).toBeCloseTo(angle, 1)
  expect(slopeText(tilt)).toBe(slope)
})

test('nearly level is level, but still turned one way', () => {
  expect([0.59, -0.6].map(isLevel)).toEqual([true, false])
  expect([0.3, -0.3, 0].map(directionText)).toEqual(['顺时针', '逆时针', '水平'])
})
