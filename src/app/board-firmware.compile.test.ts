/*
 * For each LVGL version in the list, this builds the firmware project of a board with CMake and
 * GCC, runs the resulting program and compares its picture with the simulator's, byte for byte.
 * Two tools are bundled with Vite beforehand, because staging the project looks them up in the
 * tools folder. The staged files then go into a cache folder per major version, where later runs
 * find the objects that are already compiled. The commands run one after the other, and one that
 * fails ends the test by throwing.
 */
import { spawnSync } from 'node:child_process';
import { existsSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { join, relative } from 'node:path';
import { build } from 'vite';
import { beforeAll, expect, onTestFinished, test } from 'vitest';
import { packBoards } from '../../scripts/pack-boards.ts';
import { lvglVersions } from '../model/lvgl/versions.ts';
import { createFolders } from '../platform/folders/folders.ts';
import { childProcesses } from '../platform/processes/child-processes.ts';
import { readBoardTemplates } from '../projects/boards/board-templates.ts';
import { stageFirmwareProject } from '../projects/boards/stage-firmware-project.ts';
import {
  canRunSimulator,
  projectFiles,
  readPpm,
  simulatorPicture,
} from '../testing/run-simulator.ts';
import { sampleInputs, sampleProject } from '../testing/sample-project.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import { writeChangedFiles, writeFiles } from '../testing/write-files.ts';

/**
 * Off Linux the chain ends before a process is started. A tool that isn't installed doesn't throw
 * here: spawnSync then gives a status of null, which is not 0.
 */
const canBuild =
  canRunSimulator &&
  process.platform === 'linux' &&
  ['gcc', 'cmake', 'ninja'].every((tool) => spawnSync(tool, ['--version']).status === 0);
if (!canBuild) console.warn("Skipped: the firmware of boards needs Linux, GCC and LVGL's sources");

const cache = join(process.cwd(), 'node_modules/.cache/firmware');
const toolDir = join(cache, 'tools');

beforeAll(async () => {
  for (const name of ['ui-sync', 'vostrel']) {
    const ssr = `src/app/${name}.ts`;
    // Both builds write to the same folder. Without emptyOutDir: false the second would delete
    // what the first has made.
    await build({
      configFile: false,
      logLevel: 'error',
      build: { ssr, outDir: toolDir, emptyOutDir: false },
    });
  }
});

for (const { id: lvglVersion, major } of lvglVersions) {
  const name = `LVGL ${major}: the sample board shows what the simulator shows`;
  test.skipIf(!canBuild)(name, { timeout: 900_000 }, async () => {
    const shipped = aTempFolder();
    await packBoards(join(shipped, 'deviceTemplates'));
    // The boards are read from the folder that was packed a moment ago, so the test doesn't depend
    // on an earlier packing.
    const folders = { ...createFolders(process.env, process.cwd()), shipped };
    const boards = await readBoardTemplates(folders);
    const board = boards.find((each) => each.lvglVersion === lvglVersion);
    if (!board) throw new Error('no board');
    const { id, deviceId, deviceName } = board;
    const sample = sampleProject(lvglVersion);
    // The last one has the images and the converted fonts.
    const screens = sample.screens.toReversed();
    const project = { ...sample, screens, board: { id, deviceId, deviceName } };
    const inputs = await sampleInputs(project);
    const projectDir = aTempFolder();
    writeFiles(projectDir, projectFiles(project, { inputs }));

    const staged = await stageFirmwareProject(
      {
        folders,
        processes: childProcesses,
        // Has to match the names that beforeAll gives its output: 'vostrel' becomes
        // tools/vostrel.js.
        ownTool: (name) => join(toolDir, `${name}.js`),
      },
      { boardId: id, lvglVersion, projectDir },
    );
    if (!staged.success) throw new Error(staged.error);
    // Registered before the long steps, so the staged files go away even when one of those throws.
    onTestFinished(staged.cleanup);
    const firmware = join(cache, `lvgl${major}`);
    updateFolder(staged.sdkRoot, firmware);

    run(
      'cmake',
      [
        ...['-G', 'Ninja', '-S', join(firmware, 'Template/Cmake_project'), '-B', 'build'],
        // What LVGL wants to drop would be the first thing that a newcomer reads.
        '-DCMAKE_C_FLAGS=-Werror=deprecated-declarations',
      ],
      firmware,
    );
    run('cmake', ['--build', 'build'], firmware);
    run(join(firmware, 'build/sample_board'), ['picture.ppm'], firmware);
    const shown = readPpm(join(firmware, 'picture.ppm'));
    const expected = await simulatorPicture(project, { inputs });
    expect([shown.width, shown.height]).toEqual([expected.width, expected.height]);
    // A list of all the pixels that differ would take minutes.
    expect(Buffer.compare(shown.pixels, expected.pixels)).toBe(0);
  });
}

/**
 * The status is null when the program couldn't start, and then `error` tells why. Otherwise the
 * end of stdout matters too, as Ninja prints the compiler's messages there.
 */
function run(file: string, args: readonly string[], cwd: string): void {
  const { status, stdout, stderr, error } = spawnSync(file, args, { cwd, encoding: 'utf8' });
  if (status !== 0) throw new Error(`${file}: ${error ?? stdout.slice(-4000) + stderr}`);
}

/** Files that are the same keep their time, so LVGL is compiled once. */
function updateFolder(source: string, target: string): void {
  const files = Object.fromEntries(
    filesBelow(source).map((path) => [path, readFileSync(join(source, path))]),
  );
  // Looks just below Template, so the build folder beside it survives. An empty file isn't taken
  // for a missing one, since a Buffer without bytes is still truthy.
  const gone = filesBelow(join(target, 'Template'))
    .map((path) => join('Template', path))
    .filter((path) => !files[path]);
  for (const path of gone) rmSync(join(target, path));
  writeChangedFiles(target, files);
}

/**
 * A folder that doesn't exist counts as empty, which is the case for the target on the first run.
 */
const filesBelow = (folder: string) =>
  existsSync(folder)
    ? readdirSync(folder, { recursive: true, withFileTypes: true })
        .filter((entry) => entry.isFile())
        .map((entry) => relative(folder, join(entry.parentPath, entry.name)))
    : [];
