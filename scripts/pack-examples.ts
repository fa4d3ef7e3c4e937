import { cpSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { ExampleManifestEntry } from '../src/bridge/example-operations.ts';
import { packFolder } from './pack-folder.ts';

const source = 'examples';

/**
 * Makes an archive of each example project, and the list of them that the host reads. An example is
 * a folder, a project file and a PNG of the same name. Its texts are in the page's dictionaries.
 */
export async function packExamples(target = join('shipped', 'examples')): Promise<void> {
  rmSync(target, { recursive: true, force: true });
  mkdirSync(target, { recursive: true });
  const folders = readdirSync(source, { withFileTypes: true }).filter((each) => each.isDirectory());
  const examples = await Promise.all(folders.map(({ name }) => packExample(name, target)));
  const inOrder = examples.toSorted((a, b) => a.lvglVersion.localeCompare(b.lvglVersion));
  writeFileSync(join(target, 'manifest.json'), JSON.stringify(inOrder, null, 2));
}

async function packExample(id: string, target: string): Promise<ExampleManifestEntry> {
  const [zip, screenshot] = [`${id}.zip`, `${id}.png`];
  const archive = await packFolder(join(source, id), join(target, zip));
  cpSync(join(source, screenshot), join(target, screenshot));
  const { lvglVersion } = JSON.parse(readFileSync(join(source, id, `${id}.kzlvgl`), 'utf8'));
  return {
    id,
    lvglVersion,
    nameKey: `welcome.examples.${id}.name`,
    descKey: `welcome.examples.${id}.description`,
    zip,
    ...archive,
    screenshot,
  };
}
