/** Paths of the decoration service. */
export const diyPathConstants = {
  FILE_UPLOADS: '/newapi/index.php?app=storeImage&act=new_file_uploads',
  GET_TAB_DETAIL: '/api/diytab/detail',
  USER_ADD_TAB: '/newapi/index.php?app=diyTab&act=userAddTab',
  GET_RECOMMEND_GOODS: '/mallapi/diy/spu/recommond',
} as const
