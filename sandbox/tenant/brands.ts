/*
 * Gives each brand an id by its position and a logo drawn from its name and tone, so new rows
 * belong at the end if the ids are to stay.
 */
import { picture } from '../pictures.ts'
import { id } from './ids.ts'

const rows = [
  ['木棉里', 'M', 'clay', '从一只杯子开始，做耐用、好看、不打扰的日常器物。'],
  ['岭南窑', 'L', 'mist', '石湾老窑口的年轻匠人，手拉坯、柴窑烧，每一件都略有不同。'],
  ['拾木间', 'S', 'sand', '只用榉木与白蜡木，榫卯成形，木蜡油收尾。'],
  ['半日闲', 'B', 'moss', '与凤凰山、武夷山的茶农直接合作，一年只做春秋两季茶。'],
  ['麦垄食集', 'M', 'honey', '面粉、黄油、海盐，配料表短到一眼看完。'],
  ['素白', 'S', 'sage', '为南方湿热气候调配的清润护肤，无香精、无酒精。'],
  ['小满家', 'X', 'blush', '两位妈妈创办的婴童品牌，先给自己的孩子用。'],
  ['山野集', 'S', 'lilac', '清晨从芳村花地挑花，当天到家。'],
] as const

export const brands = rows.map(([brandName, initial, tone, description], at) => ({
  brandId: id('brand', at + 1),
  brandName,
  initial,
  logo: picture('logo', tone, { text: brandName }),
  description,
}))

/**
 * Only names that stand in rows pass the type check, which is why brandNamed can promise a result.
 */
export type BrandName = (typeof rows)[number][0]
export const brandNamed = (name: BrandName) => brands.find(({ brandName }) => brandName === name)!
