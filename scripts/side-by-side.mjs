// node scripts/side-by-side.mjs test:quick lint: runs these scripts of package.json at once. What the
// first has to say shows right away, the rest when it is over.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, openSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

const [first, ...others] = process.argv.slice(2);
const outputs = mkdtempSync(join(tmpdir(), 'tarnwick-side-by-side-'));
process.on('exit', () => rmSync(outputs, { recursive: true }));

const start = async (script, stdio) => {
  const [code] = await once(spawn(`npm run ${script}`, { shell: true, stdio }), 'exit');
  return code === 0 ? [] : [script];
};

const later = others.map((script) => {
  // A file: some programs write less, or nothing, into a pipe.
  const path = join(outputs, script.replace(':', '-'));
  const file = openSync(path, 'w');
  return { path, end: start(script, ['ignore', file, file]) };
});
const failed = await start(first, 'inherit');
for (const { path, end } of later) {
  failed.push(...(await end));
  console.log(readFileSync(path, 'utf8'));
}
if (failed.length > 0) {
  console.log(`Failed: ${failed.join(', ')}`);
  process.exitCode = 1;
}
