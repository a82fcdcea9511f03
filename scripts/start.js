// Builds the client and serves it with its sandbox on one address.
import { once } from 'node:events'
import { createServer } from 'node:net'
import { installPackages, root, run } from './steps.js'

installPackages()
const port = Number(process.env.PORT || 4173)
const preview = { host: true, port, strictPort: true }
// Each port has a build of its own, which stays as long as it is served.
const outDir = `node_modules/.cache/client/sandbox-${port}`

try {
  const place = createServer((caller) => caller.destroy()).listen(port)
  await once(place, 'listening')
  const options = ['--mode', 'sandbox', '--outDir', outDir, '--bypass-lock', '--logLevel', 'warn']
  const built = await run('npx', ['vite', 'build', ...options])
  if (built) process.exit(built)
  await once(place.close(), 'close')

  const vite = await import('vite')
  await vite.preview({ root, mode: 'sandbox', logLevel: 'warn', build: { outDir }, preview })
  console.log(`\nHalvenne stands at http://localhost:${port}/ (Ctrl+C ends it)\n`)
} catch (error) {
  console.error(`${error.message}\nAnother port: PORT=8080 npm start`)
  process.exit(1)
}
