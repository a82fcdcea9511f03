/*
 * Covers the check of identity numbers, and how an incomplete profile becomes a full form with
 * region texts and codes.
 */
import { expect, test } from 'vitest'
import { emptyForm, faultOf, formOf, regionCodes, regionText } from './profileForm'

// An empty number passes because it is optional. The fourth differs from the first only in its
// month, 13.
test.each([
  ['', undefined],
  ['440103199405201234', undefined],
  ['44010319940520123x', undefined],
  ['440103199413201234', '身份证号码有误'],
  ['44010319940520', '身份证号码有误'],
  ['440103199405201234 or so', '身份证号码有误'],
])('the identity number "%s"', (identityNo, fault) => {
  expect(faultOf({ ...emptyForm(), identityNo }, 'identityNo')).toBe(fault)
})

test('what a profile lacks is empty, and its region begins the sheet', () => {
  const nowCity = {
    provinceCode: '440000',
    provinceName: '广东省',
    cityCode: '440100',
    cityName: '广州市',
    districtCode: '440103',
    districtName: '荔湾区',
  }
  const form = formOf({ cuid: 'c1', nickname: null, nowCity })
  expect(form).toEqual({ ...emptyForm(), nowCity })
  expect([regionText(form.nowCity), regionText(form.homeCity)]).toEqual(['广东省-广州市-荔湾区', ''])
  // Six-digit codes are cut to two and four digits for the upper two levels.
  expect(regionCodes(form.nowCity)).toEqual(['44', '4401', '440103'])
  expect(regionCodes(form.homeCity)).toEqual([])
})
