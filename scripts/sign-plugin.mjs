// node scripts/sign-plugin.mjs <folder of the plug-in> <file of the private key>
import { readFileSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { runnerImport } from 'vite';

const [folder, keyFile] = process.argv.slice(2);
// Also catches a call with only the folder, as the key comes second.
if (!keyFile) {
  console.error('What is to be signed, and with which private key?');
  process.exit(1);
}
const load = async (name) => {
  // Found from this script's place, while the folder and key given are relative to the working
  // directory.
  const path = resolve(import.meta.dirname, '..', 'src', 'plugins', name);
  return (await runnerImport(path)).module;
};
const { manifestFileName, parsePluginManifest } = await load('plugin-manifest.ts');
const { signatureFileName, signPlugin } = await load('plugin-signature.ts');

const manifest = readFileSync(join(folder, manifestFileName));
const { id, version, main } = parsePluginManifest(manifest.toString());
/**
 * The manifest goes in as the bytes read from disk, not as parsed and written anew, which could
 * change blanks or order.
 */
const signature = signPlugin(manifest, readFileSync(join(folder, main)), readFileSync(keyFile));
writeFileSync(join(folder, signatureFileName), signature);
console.log(`signed: ${id} ${version}`);
