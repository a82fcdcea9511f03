// Builds the client and serves it with its sandbox on one address.
import { installPackages, root, run } from './steps.js'

installPackages()
const port = Number(process.env.PORT || 4173)
const built = await run('npx', ['vite', 'build', '--mode', 'sandbox', '--logLevel', 'warn'])
if (built) process.exit(built)

const { preview } = await import('vite')
try {
  await preview({
    root,
    mode: 'sandbox',
    logLevel: 'warn',
    preview: { host: true, port, strictPort: true },
  })
  console.log(`\nHalvenne stands at http://localhost:${port}/ (Ctrl+C ends it)\n`)
} catch (error) {
  console.error(`${error.message}\nAnother port: PORT=8080 npm start`)
  process.exit(1)
}
