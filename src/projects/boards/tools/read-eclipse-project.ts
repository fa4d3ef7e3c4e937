/*
 * Reads .project and .cproject with regular expressions and gathers what a CMake project needs.
 * The first file gives the name and the linked folders, the second the options of the compiler and
 * linker. Sources come from the disk, not from the settings: the project's folder and each linked
 * one are searched. Their paths are then made relative to the CMake folder.
 */
import { readdir, readFile } from 'node:fs/promises';
import { basename, join, relative, sep } from 'node:path';
import type { CMakeProject } from './cmake-project.ts';

/** Takes from an Eclipse project for C what its first build configuration is made of. */
export async function readEclipseProject(
  projectDir: string,
  cmakeDir: string,
): Promise<CMakeProject> {
  const [description, settings] = await Promise.all([
    readFile(join(projectDir, '.project'), 'utf8'),
    readFile(join(projectDir, '.cproject'), 'utf8'),
  ]);
  // Without a configuration the text is empty, and so are all the option lists.
  const [configuration = ''] = /<cconfiguration\b[^]*?<\/cconfiguration>/.exec(settings) ?? [];
  // Several options of one type are joined in the order of the file, and duplicates stay.
  const optionValues = (type: string) =>
    [...configuration.matchAll(new RegExp(`<option\\b[^>]*valueType="${type}"[^]*?</option>`, 'g'))]
      .flatMap(([option]) => [...option.matchAll(/<listOptionValue\b[^>]*\bvalue="([^"]*)"/g)])
      .map(([, value = '']) => plainText(value));
  const pathValues = (type: string) =>
    optionValues(type).map((path) => path.replace(/^"(.*)"$/, '$1'));
  // CMake wants forward slashes, also where the system's separator is a backslash.
  const fromCMake = (path: string) => relative(cmakeDir, path).replaceAll(sep, '/');

  const folders = [projectDir, ...linkedFolders(description, projectDir)];
  const sources = await Promise.all(folders.map(cSourcesBelow));
  return {
    name: plainText(/<name>([^<]*)</.exec(description)?.[1] ?? basename(projectDir)),
    ideProject: fromCMake(projectDir),
    sourceFiles: sources.flat().map(fromCMake),
    includePaths: pathValues('includePath'),
    includeFiles: pathValues('includeFiles'),
    // A shell would take the backslashes away.
    symbols: optionValues('definedSymbols').map((symbol) => symbol.replaceAll('\\"', '"')),
    libraries: optionValues('libs'),
  };
}

/** Folders that only appear in the project. PARENT-2-PROJECT_LOC lies two above it. */
function linkedFolders(description: string, projectDir: string): readonly string[] {
  const links = description.matchAll(
    /<type>2<\/type>\s*<locationURI>PARENT-(\d+)-PROJECT_LOC\/([^<]*)</g,
  );
  // For PARENT-1 and My%20core this gives projectDir/../My core. Entities belong to the XML around
  // the URI, so they are decoded before the percent signs.
  return [...links].map(([, levels, path = '']) =>
    join(projectDir, '../'.repeat(Number(levels)), decodeURI(plainText(path))),
  );
}

async function cSourcesBelow(folder: string): Promise<readonly string[]> {
  const entries = await readdir(folder, { recursive: true, withFileTypes: true });
  // Sorting keeps the list the same whatever order the file system answers in.
  return entries
    .filter((entry) => entry.isFile() && entry.name.endsWith('.c'))
    .map((entry) => join(entry.parentPath, entry.name))
    .sort();
}

const entities: Readonly<Record<string, string>> = { quot: '"', apos: "'", lt: '<', gt: '>' };

/**
 * The ampersand comes last: &amp;lt; has to become &lt; and not go on to <.
 */
const plainText = (xml: string) =>
  xml.replace(/&(quot|apos|lt|gt);/g, (_, name) => entities[name] ?? '').replaceAll('&amp;', '&');
