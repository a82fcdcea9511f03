import { resolve } from 'node:path'
import { usualBlocks } from '../src/components/diy/usualBlocks.ts'

interface Graph {
  getModuleInfo: (id: string) => { importedIds: readonly string[] } | null
}

const source = (path: string) => resolve(import.meta.dirname, '../src', path)

const stages = {
  start: [source('main.ts')],
  home: [
    source('pages/index/index.vue'),
    ...Object.values(usualBlocks).map((file) => source(`components/diy/blocks/${file}.vue`)),
  ],
}

/**
 * A phone pays for each file more than for its bytes, so what start-up needs stands in one, and what home's first
 * screen needs beyond it in another. All other pages share code as the bundler sees fit.
 */
export function stageChunks() {
  let stageOf: Map<string, string> | undefined

  function sort(graph: Graph) {
    const found = new Map<string, string>()
    for (const [stage, roots] of Object.entries(stages)) {
      const open = [...roots]
      for (let id = open.pop(); id; id = open.pop()) {
        if (found.has(id)) continue
        found.set(id, stage)
        open.push(...(graph.getModuleInfo(id)?.importedIds ?? []))
      }
    }
    return found
  }

  return {
    includeDependenciesRecursively: false,
    groups: [{ debugName: 'stages', name: (id: string, graph: Graph) => (stageOf ??= sort(graph)).get(id) }],
  }
}
