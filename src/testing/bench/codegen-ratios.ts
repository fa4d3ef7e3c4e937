import { createHash } from 'node:crypto';
import { mkdirSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { noImages } from '../../codegen/core/build-context.ts';
import {
  excludeStorageExportFromCMake,
  hostCMakeSnippet,
} from '../../codegen/core/simulator/simulator-cmake.ts';
import { resolveLvglProfile } from '../../codegen/profiles.ts';
import { readLvConfTemplate } from '../../codegen/read-lv-conf-template.ts';
import { withoutFonts } from '../../codegen/service/conversions.ts';
import { generate } from '../../codegen/service/generate.ts';
import { thisBuildMachine } from '../../native/simulator/build-machine.ts';
import { CompilerBridge } from '../../native/simulator/compile/compiler-bridge.ts';
import { createFolders } from '../../platform/folders/folders.ts';
import { childProcesses } from '../../platform/processes/child-processes.ts';
import { aProject, aScreen } from '../records.ts';
import { writeFiles } from '../write-files.ts';
import { newWidgets } from './large-project.ts';
import { ratio } from './ratio.ts';

const project = aProject({
  screens: Array.from({ length: 50 }, (_, index) =>
    aScreen({ id: `${index}`, name: `page_${index}`, widgets: newWidgets(40) }),
  ),
});

const folders = createFolders(process.env, process.cwd());

/** The first generation, against writing the same files. */
export function firstGeneration(): Promise<number> {
  return inFolder(async (folder) => {
    let count = 0;
    const newDir = () => {
      const projectDir = join(folder, String(count++));
      mkdirSync(projectDir);
      return projectDir;
    };
    const files = await generateCode(newDir());
    return ratio(
      () => generateCode(newDir()),
      () => writeFiles(newDir(), files),
    );
  });
}

/** A generation that changes nothing, against reading and hashing the files. */
export function repeatedGeneration(): Promise<number> {
  return inFolder(async (projectDir) => {
    const paths = Object.keys(await generateCode(projectDir)).map((path) => join(projectDir, path));
    return ratio(
      () => generateCode(projectDir),
      () => paths.map((path) => createHash('sha1').update(readFileSync(path)).digest('hex')),
    );
  });
}

/** A build of the simulator that changes nothing, against CMake's own part in it. */
export function repeatedBuild(): Promise<number> {
  return inFolder(async (projectPath) => {
    const { profile } = resolveLvglProfile(project.lvglVersion);
    const { files } = profile.buildScaffold({
      projectName: 'demo',
      projectData: project,
      lvConfTemplate: readLvConfTemplate(folders, project.lvglVersion),
    });
    writeFiles(
      projectPath,
      Object.fromEntries(files.map((file) => [file.relativePath, file.content])),
    );
    await generateCode(projectPath);
    const compiler = new CompilerBridge({
      folders: { ...folders, userData: projectPath },
      processes: childProcesses,
      machine: thisBuildMachine,
      codegenTexts: {
        buildSimulatorMainC: profile.buildSimulatorMainC,
        hostCMakeSnippet,
        excludeStorageExportFromCMake,
      },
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

async function generateCode(projectDir: string): Promise<Record<string, string>> {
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
