import { parseSync } from 'vite'

/** What the bundler knows of a module. */
export interface ModuleInfo {
  code: string | null
  /** In the order in which the code first names them. */
  importedIds: readonly string[]
  dynamicallyImportedIds: readonly string[]
}

/** A name of another module. */
interface Taken {
  name: string
  from: string
}

const everything = '*'
const nothing: ModuleInfo = { code: '', importedIds: [], dynamicallyImportedIds: [] }

function nameOf({ kind, name }: { kind: string; name: string | null }) {
  if (kind === 'None') return ''
  return name ?? (kind === 'Default' ? 'default' : everything)
}

/** What a module takes from others for itself, what it passes on under which name, and what it defines. */
function readModule(id: string, { code, importedIds }: ModuleInfo) {
  const { staticImports, staticExports } = parseSync(id, code ?? '', { lang: 'ts' }).module
  const exported = staticExports.flatMap(({ entries }) => entries).filter(({ isType }) => !isType)
  const imported = staticImports.flatMap(({ moduleRequest, entries }) => {
    const names = entries.filter(({ isType }) => !isType).map(({ importName }) => nameOf(importName))
    return names.length || !entries.length ? { moduleRequest, names } : []
  })
  const requests = [...imported, ...exported]
    .flatMap(({ moduleRequest }) => moduleRequest ?? [])
    .sort((one, other) => one.start - other.start)
  const paths = [...new Set(requests.map(({ value }) => value))]
  const from = (path: string) => importedIds[paths.indexOf(path)] ?? ''
  const passed = exported.filter(({ moduleRequest }) => moduleRequest)
  return {
    /** What the bundler adds. */
    unnamed: importedIds.slice(paths.length),
    takes: imported.flatMap(({ moduleRequest, names }): Taken[] =>
      (names.length ? names : ['']).map((name) => ({ name, from: from(moduleRequest.value) })),
    ),
    passes: passed.map(({ moduleRequest, importName, exportName }) => ({
      as: nameOf(exportName) || everything,
      name: nameOf(importName),
      from: from(moduleRequest!.value),
    })),
    defines: new Set(
      exported.filter((entry) => !passed.includes(entry)).map((entry) => nameOf(entry.exportName)),
    ),
  }
}

/**
 * Who needs whom. A module that passes on what others define, as `utils/api` does, doesn't stand between them: who takes
 * one name there needs nothing of the rest.
 */
export function readGraph(infoOf: (id: string) => ModuleInfo | null) {
  const modules = new Map<string, ReturnType<typeof readModule>>()
  function moduleOf(id: string) {
    let module = modules.get(id)
    if (!module) modules.set(id, (module = readModule(id, infoOf(id) ?? nothing)))
    return module
  }

  const homes = new Map<string, string[]>()
  /** The module that defines a name, or those that define all names; none when there is no such name. */
  function homeOf({ name, from }: Taken): string[] {
    const key = `${name} ${from}`
    const known = homes.get(key)
    if (known) return known
    homes.set(key, [])
    const { defines, passes } = moduleOf(from)
    const further = passes
      .filter(({ as }) => as === name || as === everything || name === everything)
      .map((passed) => homeOf(passed.as === everything ? { name, from: passed.from } : passed))
    const found = defines.has(name)
      ? [from]
      : name === everything
        ? [from, ...further.flat()]
        : (further.find((home) => home.length) ?? [])
    homes.set(key, found)
    return found
  }

  const needs = new Map<string, Set<string>>()
  function needsOf(id: string) {
    let found = needs.get(id)
    if (!found) {
      const { takes, unnamed } = moduleOf(id)
      const taken = takes.flatMap((one) => {
        const home = homeOf(one)
        return home.length ? home : one.from
      })
      found = new Set([...unnamed, ...taken])
      needs.set(id, found)
    }
    return found
  }

  /** The modules that are loaded with these, of which everything may be used. */
  function reach(roots: readonly string[]): Set<string> {
    const found = new Set(roots.flatMap((from) => homeOf({ name: everything, from })))
    for (const id of found) for (const need of needsOf(id)) found.add(need)
    return found
  }
  return { needsOf, reach }
}
