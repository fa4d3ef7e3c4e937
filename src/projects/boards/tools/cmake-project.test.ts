/*
 * Follows one small project from Eclipse to CMake. The test writes the Eclipse files, reads them
 * into a project, writes the CMake folder, edits the user's zone by hand, then drops a source from
 * .project.json and syncs. Each step works on the files that the step before has left.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import { writeFiles } from '../../../testing/write-files.ts';
import { syncCMakeProject, writeCMakeProject } from './cmake-project.ts';
import { readEclipseProject } from './read-eclipse-project.ts';

const option = (type: string, value: string) =>
  `<option id="1" valueType="${type}">\n<listOptionValue builtIn="false" value="${value}"/>\n</option>`;

test('a CMake project follows the Eclipse one, and keeps what the user wrote', async () => {
  const root = aTempFolder();
  // The second configuration must not count, so OTHER may not turn up later, and a.h is no source
  // because its name does not end in .c.
  writeFiles(root, {
    'ide/.project': `<name>R&amp;D</name><linkedResources><link><name>Core</name><type>2</type>
      <locationURI>PARENT-1-PROJECT_LOC/My%20core</locationURI></link></linkedResources>`,
    'ide/.cproject': `<cconfiguration id="1">
      ${option('includePath', '&quot;${ProjDirPath}/../My core&quot;')}
      ${option('definedSymbols', 'NAME=\\&quot;a&lt;b\\&quot;')}
      </cconfiguration><cconfiguration id="2">${option('definedSymbols', 'OTHER')}</cconfiguration>`,
    'ide/start.c': '',
    'My core/b/main.c': '',
    'My core/a.h': '',
  });
  const folder = join(root, 'cmake');
  const project = await readEclipseProject(join(root, 'ide'), folder);
  expect(project).toEqual({
    name: 'R&D',
    ideProject: '../ide',
    sourceFiles: ['../ide/start.c', '../My core/b/main.c'],
    includePaths: ['${ProjDirPath}/../My core'],
    includeFiles: [],
    symbols: ['NAME="a<b"'],
    libraries: [],
  });

  await writeCMakeProject(folder, project);
  const cmake = join(folder, 'CMakeLists.txt');
  const end = '# ---- [vostrel:user] END sources ----';
  // Given as a function, the replacement keeps $& as it stands. In a string it would turn into the
  // matched text.
  const edited = readFileSync(cmake, 'utf8').replace(
    end,
    () => `list(APPEND SOURCES $&.c)\n${end}`,
  );
  writeFileSync(cmake, edited);
  const fewer = { ...project, sourceFiles: ['../ide/start.c'] };
  writeFileSync(join(folder, '.project.json'), JSON.stringify(fewer));
  await syncCMakeProject(folder);
  // Only the dropped source may differ. The user's line is still there, with its $& unchanged.
  expect(readFileSync(cmake, 'utf8')).toBe(
    edited.replace('\n    "${CMAKE_SOURCE_DIR}/../My core/b/main.c"', ''),
  );
});
