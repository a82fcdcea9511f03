/*
 * Tables pin down three conversions: an address text cut in two and joined again, a district code
 * widened to three levels, and a map reply turned into names.
 */
import { expect, test } from 'vitest'
import type { AddressResult } from '@/common/mapService'
import { codesOf, joinDetail, regionOf, splitDetail } from './addressParts'

// A cut needs text on both sides of the "--": 'A---1' gives 'A' and '-1', while '--1806' stays
// whole with no house number.
test.each([
  ['宜安广场--1806 室', '宜安广场', '1806 室'],
  ['宜安广场', '宜安广场', ''],
  ['宜安广场--', '宜安广场--', ''],
  ['--1806', '--1806', ''],
  ['A 区--3 栋--1806', 'A 区', '3 栋--1806'],
  ['A---1', 'A', '-1'],
  ['一行\n两行--2', '一行\n两行', '2'],
  ['', '', ''],
])('%j is split, and saved as it was', (text, detailInfo, houseNumber) => {
  expect(splitDetail(text)).toEqual({ detailInfo, houseNumber })
  expect(joinDetail(detailInfo, houseNumber)).toBe(text)
})

test.each([
  ['440104', ['440000', '440100', '440104']],
  [810000, ['810000', '810000', '810000']],
  ['', []],
  ['8100', []],
  [undefined, []],
])('the codes of %j', (adcode, codes) => expect(codesOf(adcode)).toEqual(codes))

// A district that repeats its city gives way to the town; without a town the city stands third.
test.each([
  ['越秀区', '洪桥街道', '越秀区'],
  ['东莞市', '南城街道', '南城街道'],
  ['东莞市', undefined, '东莞市'],
  ['', undefined, '东莞市'],
])('the district %j with the town %j', (district, title, area) => {
  const reply = {
    ad_info: { province: '广东省', city: '东莞市', district },
    address_reference: title ? { town: { title } } : undefined,
  }
  expect(regionOf(reply as AddressResult)).toEqual(['广东省', '东莞市', area])
})
