// Builds the app and opens it in the sandbox: the servers, the phone and a world of members, all on this machine.
import { build, runnerImport } from 'vite'

await build({ logLevel: 'warn' })
const { module } = await runnerImport('/sandbox/serve.ts')
const { url } = await module.serve({ port: Number(process.env.PORT ?? 5180) })
console.log(`\nVelmora runs at ${url}/\nMembers to sign in as, and the SMS code: see README.md\n`)
