import { createHash } from 'node:crypto';
import { mkdirSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { newId } from '../../base/ids.ts';
import { noImages } from '../../codegen/core/build-context.ts';
import { resolveLvglProfile } from '../../codegen/profiles.ts';
import { readLvConfTemplate } from '../../codegen/read-lv-conf-template.ts';
import { withoutFonts } from '../../codegen/service/conversions.ts';
import { generate } from '../../codegen/service/generate.ts';
import { simulatorTexts } from '../../codegen/simulator-texts.ts';
import { thisBuildMachine } from '../../native/simulator/build-machine.ts';
import { CompilerBridge } from '../../native/simulator/compile/compiler-bridge.ts';
import { createFolders } from '../../platform/folders/folders.ts';
import { childProcesses } from '../../platform/processes/child-processes.ts';
import { aProject, aScreen } from '../records.ts';
import { writeFiles } from '../write-files.ts';
import { newWidgets } from './large-project.ts';
import { ratio } from './ratio.ts';

const design = aProject({
  screens: Array.from({ length: 50 }, (_, index) =>
    aScreen({ id: `${index}`, name: `page_${index}`, widgets: newWidgets(40) }),
  ),
});

const folders = createFolders(process.env, process.cwd());

/** The first generation, against writing the same files. */
export function firstGeneration(lvglVersion = design.lvglVersion): Promise<number> {
  return inFolder(async (folder) => {
    // Code that was made before is not made again.
    const designs = Array.from({ length: 60 }, (_, index) => ({
      ...design,
      lvglVersion,
      version: `${index}`,
    }));
    const newDir = () => {
      const projectDir = join(folder, newId());
      mkdirSync(projectDir);
      return projectDir;
    };
    const files = await generateCode(newDir(), { ...design, lvglVersion });
    for (const warmUp of designs.splice(13)) await generateCode(newDir(), warmUp);
    return ratioToShort(
      () => generateCode(newDir(), designs.pop()),
      () => writeFiles(newDir(), files),
    );
  });
}

/** A generation that changes nothing, against reading and hashing the files. */
export function repeatedGeneration(): Promise<number> {
  return inFolder(async (projectDir) => {
    // Each request comes from the page as a new record.
    const requests = Array.from({ length: 13 }, () => structuredClone(design));
    const files = await generateCode(projectDir, design);
    const paths = Object.keys(files).map((path) => join(projectDir, path));
    return ratioToShort(
      () => generateCode(projectDir, requests.pop()),
      () => paths.map((path) => createHash('sha1').update(readFileSync(path)).digest('hex')),
    );
  });
}

/** The yardstick runs ten times, so that a busy machine holds up both alike. */
async function ratioToShort(ours: () => unknown, yardstick: () => unknown): Promise<number> {
  const times = 10;
  return times * (await ratio(ours, () => Array.from({ length: times }, yardstick)));
}

/** A build of the simulator that changes nothing, against CMake's own part in it. */
export function repeatedBuild(): Promise<number> {
  return inFolder(async (projectPath) => {
    const { profile } = resolveLvglProfile(design.lvglVersion);
    const { files } = profile.buildScaffold({
      projectName: 'demo',
      projectData: design,
      lvConfTemplate: readLvConfTemplate(folders, design.lvglVersion),
    });
    writeFiles(
      projectPath,
      Object.fromEntries(files.map((file) => [file.relativePath, file.content])),
    );
    await generateCode(projectPath, design);
    const compiler = new CompilerBridge({
      folders: { ...folders, userData: join(process.cwd(), 'node_modules/.cache/simulator') },
      processes: childProcesses,
      machine: thisBuildMachine,
      codegenTexts: simulatorTexts,
    });
    const build = async () => {
      const { exitCode, error, stdout } = await compiler.build({ projectPath }, () => {});
      if (exitCode !== 0) throw new Error(error ?? stdout);
    };
    await build();
    const args = ['--build', join(projectPath, 'simulator', 'build')];
    return ratio(build, () => childProcesses.run({ file: 'cmake', args }).result);
  });
}

async function generateCode(projectDir: string, project = design) {
  const context = {
    folders,
    convertImages: async () => ({ images: noImages, errors: [] }),
    convertFonts: withoutFonts,
  };
  const answer = await generate(context, { project, projectDir });
  if (!answer.success) throw new Error(answer.error);
  return Object.fromEntries(answer.files.map((file) => [file.relativePath, file.content]));
}

async function inFolder<T>(work: (folder: string) => Promise<T>): Promise<T> {
  const folder = mkdtempSync(join(tmpdir(), 'tarnwick-bench-'));
  try {
    return await work(folder);
  } finally {
    rmSync(folder, { recursive: true, force: true });
  }
}
