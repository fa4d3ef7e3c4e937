/*
 * Exercises the plug-in loader from files on disk to the answers of `invoke`. Fixtures start as
 * maps of file name to content, may be signed or packed into an archive, and are written to
 * temporary folders that a PluginManager then loads. The tests judge it by the versions loaded,
 * the reasons for failures, the log and what requests return. One key pair signs the fixtures; its
 * public half goes in as `trust` where signatures matter, otherwise `load` trusts everyone.
 */
import { generateKeyPairSync } from 'node:crypto';
import { symlinkSync } from 'node:fs';
import { join } from 'node:path';
import { buffer } from 'node:stream/consumers';
import { expect, test } from 'vitest';
import { ZipFile } from 'yazl';
import { hasLinks } from '../testing/links.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import { type FileContents, writeFiles } from '../testing/write-files.ts';
import type { Trust } from './load-plugin.ts';
import type { PluginServices } from './plugin-api.ts';
import { PluginManager } from './plugin-manager.ts';
import { comparePluginVersions } from './plugin-manifest.ts';
import { signPlugin } from './plugin-signature.ts';

const { publicKey, privateKey } = generateKeyPairSync('ed25519');
const trustedKey = publicKey.export({ type: 'spki', format: 'pem' }).toString();

/**
 * The answer lands between single quotes in source text, so it must hold no quote or backslash.
 */
const answering = (answer: string) =>
  `export function activate({ ipc }) { ipc.handle('ask', () => '${answer}'); }`;

/**
 * Without a name and features the manifest still parses: the id serves as the name, and the list
 * is empty. The given fields come last and override the valid defaults.
 */
const manifestOf = (fields: object = {}) =>
  JSON.stringify({ id: 'demo', version: '1.0.0', hostApi: 1, main: 'main.mjs', ...fields });

const aPlugin = (main = answering('yes'), fields?: object): FileContents => ({
  'manifest.json': manifestOf(fields),
  'main.mjs': main,
});

const signed = (files: FileContents): FileContents => {
  // Relies on the order of the keys: the manifest first, the module second, as aPlugin writes
  // them. The signature covers the two digests in that order, so swapped files would not verify.
  const [manifest, main] = Object.values(files).map((content) => Buffer.from(content));
  return { ...files, 'manifest.sig': signPlugin(manifest!, main!, privateKey) };
};

async function zipped(files: FileContents, mode?: number): Promise<Buffer> {
  const zip = new ZipFile();
  for (const [name, content] of Object.entries(files)) {
    zip.addBuffer(Buffer.from(content), name, { mode });
  }
  // Without this the output stream would not end, and `buffer` would wait forever.
  zip.end();
  return buffer(zip.outputStream);
}

/** Loads what lies in the folders, and tells what has become of it. */
async function load(folders: readonly string[], trust: Trust = 'everyone') {
  // Handed out as the same array, so lines logged later by `invoke` or `shutDown` still reach the
  // test.
  const log: string[] = [];
  const manager = new PluginManager({
    folders,
    trust,
    services: {} as PluginServices,
    log: (level, message) => log.push(`${level}: ${message}`),
  });
  // Loading is still under way when `list` is called, which has to wait for it; an early answer
  // would miss plug-ins and failures.
  void manager.loadAll();
  const { plugins, failures } = await manager.list();
  return {
    manager,
    log,
    versions: plugins.map(({ id, version }) => `${id} ${version}`),
    reasons: failures.map(({ reason, detail }) => (detail ? `${reason}: ${detail}` : reason)),
  };
}

async function loadOne(files: FileContents, trust?: Trust) {
  const folder = aTempFolder();
  writeFiles(join(folder, 'demo'), files);
  return load([folder], trust);
}

test('an archive may hold the folder of the plug-in, as file managers pack it', async () => {
  const folder = aTempFolder();
  const files = Object.entries(signed(aPlugin())).map(([name, content]) => [
    `demo/${name}`,
    content,
  ]);
  writeFiles(folder, { 'demo.zip': await zipped(Object.fromEntries(files)) });
  expect((await load([folder], [trustedKey])).versions).toEqual(['demo 1.0.0']);
});

test('a request waits for the plug-ins and goes to the handler of its method', async () => {
  const folder = aTempFolder();
  writeFiles(folder, {
    'b.ZIP': await zipped(aPlugin(answering('from an archive'), { id: 'zipped' })),
    'notes.txt': 'no plug-in',
  });
  writeFiles(join(folder, 'a'), {
    'manifest.json': manifestOf({ features: ['talk', 'talk'] }),
    'main.mjs': `export const activate = ({ ipc, log }) => {
      ipc.handle('fail', () => { throw new Error('no paper'); });
      ipc.handle('ask', async (event, payload) => payload.text + '!');
      log('info', 'hello');
    };
    export const deactivate = () => { throw new Error('stuck'); };`,
  });
  // The missing folder and `notes.txt` must neither stop the load nor leave a line in the log
  // below.
  const { manager, versions, log } = await load([join(folder, 'missing'), folder]);
  expect(versions).toEqual(['demo 1.0.0', 'zipped 1.0.0']);
  expect(manager.features()).toEqual(['talk']);
  expect(await manager.invoke('demo', 'ask', { text: 'yes' })).toBe('yes!');
  expect(await manager.invoke('zipped', 'ask', {})).toBe('from an archive');
  // Plain objects inherit `toString`, so a handler lookup that follows the prototype would find
  // it.
  const failures = [
    [['demo', 'fail'], 'no paper'],
    [['demo', 'toString'], 'plugin-method-not-found'],
    [['other', 'ask'], 'plugin-not-loaded'],
  ] as const;
  for (const [[id, method], error] of failures) {
    expect(await manager.invoke(id, method, {})).toEqual({ success: false, error });
  }
  manager.shutDown();
  expect(await manager.invoke('demo', 'ask', {})).toMatchObject({ error: 'plugin-not-loaded' });
  // `hello` precedes the loaded line because `activate` logs it while it runs. Unknown plug-ins
  // and methods leave no line, and the throwing `deactivate` ends as a warning.
  expect(log).toEqual([
    'info: [plugin:demo] hello',
    `info: plugin loaded: demo 1.0.0 (${join(folder, 'a')})`,
    `info: plugin loaded: zipped 1.0.0 (${join(folder, 'b.ZIP')})`,
    'error: plugin demo.fail failed: no paper',
    'warn: plugin demo deactivate failed: stuck',
  ]);
});

// Reasons are matched in part, since the JSON parser and the file system add words of their own.
// The string '1' is refused as hostApi because Number.isInteger converts nothing; `other.js`
// passes the pattern, but there is no such file.
test.each([
  ['{', 'manifest-invalid: manifest.json is not valid JSON'],
  ['[]', 'manifest-invalid: manifest.json is not an object'],
  [manifestOf({ id: '../demo' }), 'manifest-invalid: id is missing or invalid'],
  [manifestOf({ version: '' }), 'manifest-invalid: version is missing'],
  [manifestOf({ hostApi: '1' }), 'manifest-invalid: hostApi is missing'],
  [manifestOf({ hostApi: 2 }), 'host-api-mismatch: plugin hostApi=2, host hostApi=1'],
  [manifestOf({ main: '../main.mjs' }), 'manifest-invalid: main is missing or invalid'],
  [manifestOf({ features: [1] }), 'manifest-invalid: features must be strings'],
  [manifestOf({ main: 'other.js' }), 'load-failed: ENOENT'],
])('the manifest %s is refused', async (manifest, reason) => {
  const { versions, reasons } = await loadOne({ ...aPlugin(), 'manifest.json': manifest });
  expect(versions).toEqual([]);
  expect(reasons).toEqual([expect.stringContaining(reason)]);
});

test('a module that fails says so briefly, and none of its handlers can be reached', async () => {
  // Adds 5,000 characters of comment: a reason that quoted the whole source would break the limit
  // of 500 below.
  const filler = `\n//${'x'.repeat(5000)}`;
  const failures = [
    ['export const activate = 1;', 'load-failed: the entry does not export activate()'],
    ['export const activate = ;', "load-failed: Unexpected token ';'"],
    ["import './other.mjs';", 'load-failed: '],
    [`${answering('yes')} throw new Error('early');`, 'load-failed: early'],
    [
      `export const activate = ({ ipc }) => { ipc.handle('ask', () => 1); throw new Error('late'); };`,
      'activate-failed: late',
    ],
  ] as const;
  for (const [main, reason] of failures) {
    const { manager, reasons } = await loadOne(aPlugin(main + filler));
    expect(reasons).toEqual([expect.stringContaining(reason)]);
    expect(reasons[0]?.length).toBeLessThan(500);
    // In the last case `ask` was registered before `activate` threw, and yet it must be out of
    // reach.
    expect(await manager.invoke('demo', 'ask', {})).toMatchObject({ error: 'plugin-not-loaded' });
  }
});

test('an error in a plug-in names its file, not its contents', async () => {
  // The test runner writes stacks its own way.
  const { manager } = await loadOne(
    aPlugin(`export const activate = ({ ipc }) => ipc.handle('ask', () => {
      const write = Error.prepareStackTrace;
      Error.prepareStackTrace = (_, [site]) => site.getScriptNameOrSourceURL();
      const { stack } = new Error();
      Error.prepareStackTrace = write;
      return stack;
    });`),
  );
  // The handler returns the script name of the top stack frame. A file URL is short, whereas a
  // data URL would carry the whole source.
  expect(await manager.invoke('demo', 'ask', {})).toMatch(/^file:.*\/demo\/main\.mjs$/);
});

test('where signatures are needed, only what a trusted key has signed runs', async () => {
  const files = signed(aPlugin());
  // An empty list of keys still demands a signature and matches none. 'no key' makes `verify`
  // throw, which counts as no match, so the next key is tried. An empty signature file is invalid,
  // not missing, and a change to either file alters the signed digests.
  const cases = [
    [files, [trustedKey], []],
    [files, ['no key', trustedKey], []],
    [files, [], ['signature-invalid']],
    [aPlugin(), [trustedKey], ['signature-missing']],
    [{ ...files, 'manifest.sig': '' }, [trustedKey], ['signature-invalid']],
    [{ ...files, 'main.mjs': answering('changed') }, [trustedKey], ['signature-invalid']],
    [
      { ...files, 'manifest.json': manifestOf({ version: '9' }) },
      [trustedKey],
      ['signature-invalid'],
    ],
  ] as const;
  for (const [plugin, keys, expected] of cases) {
    expect((await loadOne(plugin, keys)).reasons).toEqual(expected);
  }
});

test('of several versions the newest counts that can be trusted', async () => {
  const [first, second] = [aTempFolder(), aTempFolder()];
  writeFiles(join(first, 'old'), signed(aPlugin(answering('1.2'), { version: '1.2.0' })));
  writeFiles(join(second, 'new'), signed(aPlugin(answering('1.10'), { version: '1.10.0' })));
  // 1.10 beats 1.2 because 10 > 2 as numbers, and it equals 1.10.0 because a missing part counts
  // as 0. The tie goes to `new`.
  writeFiles(join(second, 'same'), signed(aPlugin(answering('the second'), { version: '1.10' })));
  writeFiles(join(second, 'unsigned'), aPlugin(answering('2.0'), { version: '2.0.0' }));
  const { manager, reasons } = await load([first, second], [trustedKey]);
  expect(await manager.invoke('demo', 'ask', {})).toBe('1.10');
  // The older and the equal version are passed over without a reason, and the refused 2.0.0
  // doesn't keep 1.10.0 from running.
  expect(reasons).toEqual(['signature-missing']);
});

test.each([
  ['1.2', '1.2.0', 0],
  ['1.10', '1.9', 1],
  ['1.0.0', '1.0.0-beta', 1],
  ['1.0-rc-2', '1.0-rc-1', 1],
  ['1.x', '1.0', 0],
])('%s compared with %s', (a, b, expected) => {
  expect(Math.sign(comparePluginVersions(a, b))).toBe(expected);
  // For equal versions `-expected` is -0, which `toBe` tells apart from 0; `|| 0` turns it into 0.
  expect(Math.sign(comparePluginVersions(b, a))).toBe(-expected || 0);
});

test('an archive that is a trap runs nothing', async () => {
  const folder = aTempFolder();
  // 65 MiB of zeros pack into a small archive, so the size of the archive tells nothing about what
  // comes out. Mode 0o120777 marks an entry as a symbolic link whose content is its target.
  writeFiles(folder, {
    'bomb.zip': await zipped({ ...aPlugin(), 'main.mjs': Buffer.alloc(65 * 1024 ** 2) }),
    'broken.zip': 'PK',
    'links.zip': await zipped({ 'manifest.json': '/etc/passwd' }, 0o120777),
  });
  const { versions, reasons } = await load([folder]);
  expect(versions).toEqual([]);
  expect(reasons).toEqual(['load-failed: too large for a plug-in: main.mjs']);
});

test.runIf(hasLinks)('a module that is a link out of the folder does not run', async () => {
  const [folder, outside] = [aTempFolder(), aTempFolder()];
  writeFiles(outside, aPlugin());
  // The manifest is a real file and the link leads to a valid module, so it takes the check of the
  // path to stop this one.
  writeFiles(join(folder, 'demo'), { 'manifest.json': manifestOf() });
  symlinkSync(join(outside, 'main.mjs'), join(folder, 'demo', 'main.mjs'));
  const { reasons } = await load([folder]);
  expect(reasons).toEqual(['load-failed: path leads out of its folder: main.mjs']);
});
