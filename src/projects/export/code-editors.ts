import { statSync } from 'node:fs';
import { posix, win32 } from 'node:path';
import type { Environment } from '../../platform/folders/machine.ts';
import type { Processes } from '../../platform/processes/processes.ts';

interface CodeEditorEntry {
  readonly id: string;
  readonly name: string;
  /** The program on Windows, and the folders that it is installed in. */
  readonly exe: string;
  readonly installDirs: readonly string[];
  /** The command on the search path. */
  readonly cli: string;
}

/** The first one that the machine has is started. */
const codeEditors: readonly CodeEditorEntry[] = [
  {
    id: 'vscode',
    name: 'Visual Studio Code',
    exe: 'Code.exe',
    installDirs: ['Microsoft VS Code'],
    cli: 'code',
  },
  {
    id: 'vscode-insiders',
    name: 'Visual Studio Code - Insiders',
    exe: 'Code - Insiders.exe',
    installDirs: ['Microsoft VS Code Insiders'],
    cli: 'code-insiders',
  },
  {
    id: 'cursor',
    name: 'Cursor',
    exe: 'Cursor.exe',
    installDirs: ['cursor', 'Cursor'],
    cli: 'cursor',
  },
  { id: 'trae', name: 'Trae', exe: 'Trae.exe', installDirs: ['Trae'], cli: 'trae' },
  { id: 'trae-cn', name: 'Trae CN', exe: 'Trae CN.exe', installDirs: ['Trae CN'], cli: 'trae-cn' },
  {
    id: 'windsurf',
    name: 'Windsurf',
    exe: 'Windsurf.exe',
    installDirs: ['Windsurf'],
    cli: 'windsurf',
  },
  {
    id: 'vscodium',
    name: 'VSCodium',
    exe: 'VSCodium.exe',
    installDirs: ['VSCodium'],
    cli: 'codium',
  },
];

export interface CodeEditorMatch {
  readonly id: string;
  readonly name: string;
  readonly launchPath: string;
}

/** What the search looks at. */
export interface EditorProbe {
  readonly platform: NodeJS.Platform;
  readonly env: Environment;
  readonly isFile: (path: string) => boolean;
}

export const thisEditorProbe: EditorProbe = {
  platform: process.platform,
  env: process.env,
  isFile: (path) => statSync(path, { throwIfNoEntry: false })?.isFile() === true,
};

export function findCodeEditor(probe: EditorProbe): CodeEditorMatch | undefined {
  const placesOf = probe.platform === 'win32' ? windowsPlaces : commandPlaces;
  for (const editor of codeEditors) {
    const launchPath = placesOf(editor, probe).find(probe.isFile);
    if (launchPath) return { id: editor.id, name: editor.name, launchPath };
  }
  return undefined;
}

/** Installed programs go before those that only the search path leads to. */
function windowsPlaces({ exe, installDirs, cli }: CodeEditorEntry, probe: EditorProbe): string[] {
  const localPrograms = findVariable(probe, 'LOCALAPPDATA');
  const roots = [
    localPrograms && win32.join(localPrograms, 'Programs'),
    findVariable(probe, 'ProgramFiles'),
    findVariable(probe, 'ProgramFiles(x86)'),
  ].filter((root) => root !== '');
  const installed = roots.flatMap((root) => installDirs.map((dir) => win32.join(root, dir, exe)));
  const onPath = searchPath(probe, ';')
    .filter((folder) => win32.basename(folder).toLowerCase() === 'bin')
    .filter((folder) => probe.isFile(win32.join(folder, `${cli}.cmd`)))
    .map((folder) => win32.join(folder, '..', exe));
  return [...installed, ...onPath];
}

const commandPlaces = ({ cli }: CodeEditorEntry, probe: EditorProbe): string[] =>
  searchPath(probe, ':').map((folder) => posix.join(folder, cli));

const searchPath = (probe: EditorProbe, delimiter: string): string[] =>
  findVariable(probe, 'PATH').split(delimiter).filter(Boolean);

/** Windows writes "Path" as often as "PATH". */
function findVariable({ env }: EditorProbe, name: string): string {
  const key = Object.keys(env).find((each) => each.toLowerCase() === name.toLowerCase());
  return (key && env[key]) ?? '';
}

export async function launchCodeEditor(
  processes: Processes,
  { launchPath }: CodeEditorMatch,
  folder: string,
): Promise<boolean> {
  const { success } = await processes.startDetached({
    file: launchPath,
    args: [folder],
    // Set in the terminal of such an editor. With it the next one would run as a plain script.
    env: { ELECTRON_RUN_AS_NODE: undefined },
  });
  return success;
}
