/**
 * What most decorated pages begin with, type key and file: fetched in one piece with the home page, while the server
 * is still being asked for the description.
 */
export const usualBlocks = {
  Search: 'DiySearch',
  ImageAds: 'DiyImgAds',
  GraphicNav: 'DiyGraphicNav',
  Notice: 'DiyNotice',
  Text: 'DiyText',
  HorzBlank: 'DiyHorzBlank',
  HorzLine: 'DiyHorzLine',
}

/** Files of what most of them go on with. They come together too, once the description is there. */
export const nextBlocks = ['DiyGoodsList', 'DivComponentSeckill', 'DiyRubikCube', 'DiyArticle', 'DiyBrand']
