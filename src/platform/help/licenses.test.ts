/*
 * Compares the shipped licence list with package.json and package-lock.json, so that a new or
 * changed dependency fails here until the list follows. Direct dependencies must be named with
 * their exact licence, while indirect ones need only have a licence that the text mentions. The
 * paths are relative, so the tests have to run from the project's root.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';

const read = (path: string) => readFileSync(path, 'utf8');
const licenses = read('shipped/licenses/LICENSES.txt');

interface LockedPackage {
  readonly license: string;
  readonly dev?: boolean;
}
const packages: Readonly<Record<string, LockedPackage>> = JSON.parse(
  read('package-lock.json'),
).packages;

/** Fonts are known by other names than their packages, which have a licence of their own. */
const fonts: Readonly<Record<string, string>> = {
  '@expo-google-fonts/montserrat': 'Montserrat',
  '@expo-google-fonts/noto-sans-kr': 'Noto Sans KR',
  '@expo-google-fonts/noto-sans-sc': 'Noto Sans SC',
  '@fontsource-variable/noto-sans-sc': 'Noto Sans SC',
  '@fortawesome/fontawesome-free': 'Font Awesome Free',
};

test('the licences name all that the application is built with', () => {
  // Such as "  yauzl, yazl                      MIT".
  const rows = [...licenses.matchAll(/^ {2}(\S.*?) {2,}(.+)$/gm)];
  // A row may name several libraries: "yauzl, yazl" with MIT becomes two entries, each with MIT.
  const named = new Map(
    rows.flatMap(([, names = '', license]) => names.split(', ').map((name) => [name, license])),
  );
  const dependencies = Object.keys(JSON.parse(read('package.json')).dependencies);
  const libraries = dependencies.filter((name) => !fonts[name]);

  expect(libraries.map((name) => [name, named.get(name)])).toEqual(
    libraries.map((name) => [name, packages[`node_modules/${name}`]?.license]),
  );
  // A font only has to be named; its licence is not compared with the one of its package.
  expect(dependencies.filter((name) => fonts[name] && !named.has(fonts[name]))).toEqual([]);
});

test('no library brings a licence along that nobody has read', () => {
  // The empty path is the lock file's entry for the project itself.
  const shipped = Object.entries(packages).filter(([path, { dev }]) => path !== '' && !dev);
  // An expression is taken apart into words: "(MIT AND Zlib)" gives MIT, AND and Zlib. Only AND is
  // ignored; every other word must occur in the list.
  const found = shipped.flatMap(([, { license }]) => license.match(/[\w.-]+/g) ?? []);
  const unknown = found.filter((word) => word !== 'AND' && !licenses.includes(word));
  expect([...new Set(unknown)]).toEqual([]);
});
