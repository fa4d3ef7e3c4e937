// Gets a checkout ready to run. Uses nothing but Node: no package may be installed yet.
import { spawnSync } from 'node:child_process';
import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { delimiter, join, resolve } from 'node:path';

const root = join(import.meta.dirname, '..');

/** Each step does nothing when there is nothing to do. */
export function setUp(furtherPackages = []) {
  installSystemPackages([...systemPackages, ...furtherPackages]);
  if (!arePackagesInstalled()) run('npm', ['install', '--no-audit', '--no-fund']);
  if (!isBuilt()) run('npm', ['run', 'build', '--silent']);
}

/** Runs a program in the repository, and ends with it when it fails. */
export function run(program, args) {
  const { status } = start(program, args);
  if (status !== 0) process.exit(status ?? 1);
}

function start(program, args) {
  const options = { cwd: root, stdio: 'inherit' };
  // On Windows npm is a script, which needs a shell. Newer Nodes warn of arguments beside one.
  return program === 'npm'
    ? spawnSync([program, ...args].join(' '), { ...options, shell: true })
    : spawnSync(program, args, options);
}

// What has to be there, and the Debian package that brings it. Libraries are known by a path.
const systemPackages = [
  { name: 'git', programs: ['git'] },
  { name: 'ca-certificates', programs: ['update-ca-certificates'] },
  { name: 'chromium', programs: ['chromium', 'google-chrome', 'microsoft-edge'] },
  { name: 'cmake', programs: ['cmake'] },
  { name: 'ninja-build', programs: ['ninja'] },
  { name: 'gcc-mingw-w64-x86-64', programs: ['x86_64-w64-mingw32-gcc'] },
  { name: 'g++-mingw-w64-x86-64', programs: ['x86_64-w64-mingw32-g++'] },
  { name: 'wine', programs: ['wine'] },
  { name: 'wine64', programs: ['wine64'] },
];

function installSystemPackages(packages) {
  // Windows has a browser, and the toolchain comes with the application.
  if (process.platform === 'win32') return;
  const missing = packages
    .filter(({ programs }) => !programs.some(isInstalled))
    .map(({ name }) => name);
  if (missing.length === 0) return;

  const install = ['install', '--yes', '--no-install-recommends', ...missing];
  if (existsSync('/etc/debian_version') && process.getuid() === 0) {
    console.log(`Installing system packages: ${missing.join(' ')}`);
    start('apt-get', ['update']);
    start('apt-get', install);
  } else {
    console.log(`Some programs are missing. On Debian: sudo apt-get ${install.join(' ')}`);
  }
}

function isInstalled(program) {
  // Debian keeps some programs off the search path.
  const folders = [...process.env.PATH.split(delimiter), '/usr/lib/wine', '/usr/sbin'];
  return folders.some((folder) => existsSync(resolve(folder, program)));
}

/** npm notes in node_modules what it has installed there. */
function arePackagesInstalled() {
  const installed = readPackages('node_modules/.package-lock.json');
  return Object.entries(readPackages('package-lock.json')).every(
    ([path, { version, optional }]) =>
      path === '' || optional || installed[path]?.version === version,
  );
}

function readPackages(lockFile) {
  const path = join(root, lockFile);
  return existsSync(path) ? JSON.parse(readFileSync(path, 'utf8')).packages : {};
}

function isBuilt() {
  const result = join(root, 'dist', 'host', 'host.js');
  if (!existsSync(result)) return false;
  const folders = ['scripts', 'src', 'examples', 'boards'];
  const sources = ['index.html', 'package.json', 'vite.config.ts', ...folders].flatMap(
    withContents,
  );
  return sources.every((source) => statSync(source).mtimeMs < statSync(result).mtimeMs);
}

/** Folders count as well: their time changes when a file in them is removed. */
function withContents(name) {
  const path = join(root, name);
  if (!statSync(path).isDirectory()) return [path];
  return [path, ...readdirSync(path, { recursive: true }).map((inner) => join(path, inner))];
}
