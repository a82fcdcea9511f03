import { pageBeneath } from '@/platform/pages'
import type { ProjectPlan } from '@/utils/api/project'

/** What the page that creates a project takes from the editors above it. */
export interface CreationPage {
  takePlan: (part: Partial<ProjectPlan>) => void
  takeNews: (entry: { info: string; cate_id: string }) => void
}

/** The creation page, when the page in front was opened from there. */
export function creationBeneath(): CreationPage | undefined {
  const page = pageBeneath()
  return page?.route.includes('projectPackage/pages/applyProject/applyProject')
    ? (page.methods as unknown as CreationPage)
    : undefined
}
