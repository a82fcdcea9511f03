// Builds the client and serves it with its sandbox on one address.
import { installPackages, run } from './steps.js'

installPackages()
const port = process.env.PORT || '4173'
const built = await run('npx', ['vite', 'build', '--mode', 'sandbox', '--logLevel', 'warn'])
if (built) process.exit(built)
console.log(`\nHalvenne stands at http://localhost:${port}/ (Ctrl+C ends it)\n`)
process.exit(
  await run('npx', [
    'vite',
    'preview',
    '--mode',
    'sandbox',
    '--host',
    '--port',
    port,
    '--strictPort',
    '--logLevel',
    'warn',
  ]),
)
