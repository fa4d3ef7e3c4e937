import { createHash } from 'node:crypto';
import { cpSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join, relative, sep } from 'node:path';
import { buffer } from 'node:stream/consumers';
import { ZipFile } from 'yazl';
import type { ExampleManifestEntry } from '../src/bridge/example-operations.ts';

const source = 'examples';
const target = join('shipped', 'examples');

/** Makes an archive of each example project, and the list of them that the host reads. */
export async function packExamples(): Promise<void> {
  rmSync(target, { recursive: true, force: true });
  mkdirSync(target, { recursive: true });
  const folders = readdirSync(source, { withFileTypes: true }).filter((each) => each.isDirectory());
  const examples = await Promise.all(folders.map(({ name }) => packExample(name)));
  const inOrder = examples.toSorted((a, b) => a.lvglVersion.localeCompare(b.lvglVersion));
  writeFileSync(join(target, 'manifest.json'), JSON.stringify(inOrder, null, 2));
}

async function packExample(id: string): Promise<ExampleManifestEntry> {
  const [zip, screenshot] = [`${id}.zip`, `${id}.png`];
  const archive = await zipFolder(join(source, id));
  writeFileSync(join(target, zip), archive);
  cpSync(join(source, screenshot), join(target, screenshot));
  const { lvglVersion } = JSON.parse(readFileSync(join(source, id, `${id}.kzlvgl`), 'utf8'));
  return {
    id,
    lvglVersion,
    nameKey: `welcome.examples.${id}.name`,
    descKey: `welcome.examples.${id}.description`,
    zip,
    sha256: createHash('sha256').update(archive).digest('hex'),
    sizeBytes: archive.length,
    screenshot,
  };
}

function zipFolder(folder: string): Promise<Buffer> {
  const zip = new ZipFile();
  for (const entry of readdirSync(folder, { recursive: true, withFileTypes: true })) {
    const path = join(entry.parentPath, entry.name);
    const name = relative(folder, path).replaceAll(sep, '/');
    if (entry.isFile()) zip.addBuffer(readFileSync(path), name);
  }
  zip.end();
  return buffer(zip.outputStream);
}
