import { AppStore } from '@/app/store'

export interface SearchSettings {
  /** 1 the box alone, 2 with a picture, 3 with the shop's name, 4 with an address, 5 with the scanner. */
  searchType?: number | string
  searchImg?: string
  title?: string
  textColor?: string
  textAlign?: 'left' | 'center' | 'right'
  backgroundColor?: string
  bgColor?: string
  borderType?: number | string
  height?: number | string
  paddingLeft?: number | string
  marginTop?: number | string
  fixedPosition?: boolean
  resultType?: string
  goodsDataSourceType?: number | string
}

/** What the search page is opened with. */
export const searchQuery = ({ resultType, goodsDataSourceType }: SearchSettings, batch: boolean) => ({
  type: resultType || 'goods',
  ...(batch && { isWholesale: 1 }),
  ...(Number(AppStore.current_shop_id) !== -1 && { shopId: AppStore.current_shop_id }),
  ...(goodsDataSourceType && { goodsType: goodsDataSourceType }),
})
