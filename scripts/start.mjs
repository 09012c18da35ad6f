// Builds the app and opens it in the sandbox: the servers, the phone and a world of members, all on this machine.
import { build, runnerImport } from 'vite'

console.log('Building the app …')
await build({ logLevel: 'warn', build: { rolldownOptions: { checks: { bundlerTimings: false } } } })
const { module } = await runnerImport('/sandbox/serve.ts')
/** the port that was asked for, or the next that is free */
async function serve(port) {
  try {
    return await module.serve({ port })
  } catch (error) {
    if (error.code !== 'EADDRINUSE' || process.env.PORT) throw error.code === 'EADDRINUSE' ? `Port ${port} is taken.` : error
    return serve(port + 1)
  }
}
const { url } = await serve(Number(process.env.PORT ?? 5180))
console.log(`\nMembers to sign in as, and the SMS code: see README.md\nVelmora runs at ${url}/`)
