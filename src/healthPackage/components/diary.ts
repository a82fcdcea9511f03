import type { CollectTemplate } from '@/utils/api/health'

const frequencies = [
  ['今天待上报', 1],
  ['本周上报', 2],
  ['本月上报', 3],
  ['不定时上报', 0],
] as const

/** The templates by how often they are to be reported; some servers write that as text. */
export const groupsOf = (templates: CollectTemplate[]) =>
  frequencies
    .map(([name, frequency]) => ({
      name,
      templates: templates.filter(
        ({ enable, remindFrequency }) =>
          enable && String(remindFrequency ?? '') !== '' && Number(remindFrequency) === frequency,
      ),
    }))
    .filter(({ templates: some }) => some.length)

export const statusOf = ({ reportId, reportEnable }: CollectTemplate) =>
  reportId ? (reportEnable ? '已上报' : '待上报') : '待填写'
