import { pageBeneath } from '@/platform/pages'

/** What the page that creates a project takes from the editors above it. */
export interface CreationPage {
  /** `target_image`: addresses joined by ",". */
  takeTarget: (plan: { target: string; target_image: string }) => void
  /** The rows as a JSON text. */
  takeBudget: (budget: string) => void
  takeNews: (entry: { info: string; cate_id: string }) => void
}

/** The creation page, when the page in front was opened from there. */
export function creationBeneath(): CreationPage | undefined {
  const page = pageBeneath()
  return page?.route.includes('projectPackage/pages/applyProject/applyProject')
    ? (page.methods as unknown as CreationPage)
    : undefined
}
