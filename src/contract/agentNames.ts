/** Who somebody is to the distribution service. */
export const getTypeName = (type?: number | string | null) => (Number(type) === 3 ? '代理' : '会员')
