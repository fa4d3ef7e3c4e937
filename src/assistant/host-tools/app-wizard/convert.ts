/*
 * Lists the AppWizard projects at a path and converts one of them into a new project folder, which
 * the page is then asked to open. The conversion first makes sure that the user was asked for
 * screenshots, then checks the paths, inspects the source, settles the name, creates parentDir and
 * only then lets the plug-in write. Refusals are thrown, while a project that was converted but
 * could not be opened is still a success with a hint. The 'next' texts tell the client which tool
 * to call afterwards.
 */
import { existsSync } from 'node:fs';
import { mkdir } from 'node:fs/promises';
import { join } from 'node:path';
import { errorText } from '../../../base/error-text.ts';
import type { AppWizardPrecheck } from '../../../bridge/plugin-operations.ts';
import { defaultLvglVersion } from '../../../model/lvgl/versions.ts';
import { refusal, type ToolResult } from '../../calls/tool-result.ts';
import type { ArgsOf } from '../../catalogue/catalogue.ts';
import { appWizardConvert } from '../../catalogue/tools/app-wizard.ts';
import type { HostToolContext } from '../host-tool-handlers.ts';
import {
  askConverter,
  checkAbsolutePath,
  checkReferenceScreenshots,
  hasScreenshots,
  type InspectedProject,
} from './converter.ts';

/**
 * A conversion does not depend on an open project, so the project folder is not part of this.
 */
type ConvertContext = Pick<HostToolContext, 'plugins' | 'askPage'>;

export async function inspectAppWizard(
  context: Pick<HostToolContext, 'plugins'>,
  { path }: ArgsOf<'appwizard_inspect'>,
): Promise<ToolResult> {
  checkAbsolutePath(path, 'path');
  const step = 'Inspecting the project';
  const { projects } = await askConverter(context, 'inspect', { path }, step);
  // A project with a precheck is described by it, one without by its path alone. An error is added
  // in both cases.
  return {
    ok: true,
    data: {
      projects: projects.map(({ projectFile, precheck, error }) => ({
        ...(precheck ?? { projectFile }),
        ...(error && { error }),
      })),
      next:
        projects.length > 1
          ? 'Several projects were found: show the list to the user and let them choose one, then call appwizard_convert.'
          : 'Ask the user whether they have screenshots of the original project, then call appwizard_convert.',
    },
  };
}

/**
 * The order of the steps matters: whatever can be refused without the plug-in comes first, and the
 * disk is not touched until the source was read and the name accepted.
 */
export async function convertAppWizard(
  context: ConvertContext,
  args: ArgsOf<'appwizard_convert'>,
  signal: AbortSignal,
): Promise<ToolResult> {
  const { source, parentDir, referenceScreenshots } = args;
  // Undefined means that nobody has asked the user yet, which differs from the answer "none". The
  // question goes out as a successful result, before anything else is checked.
  if (referenceScreenshots === undefined) return { ok: true, data: askForScreenshots };
  // The answer "none" is no path and would fail this check.
  if (hasScreenshots(referenceScreenshots)) checkReferenceScreenshots(referenceScreenshots);
  checkAbsolutePath(source, 'source');
  checkParentDir(parentDir);

  const step = 'Reading the source';
  // The source is inspected here even if the client did so before, because the project file and
  // the proposed name are taken from this answer.
  const { projects } = await askConverter(context, 'inspect', { path: source }, step);
  const { projectFile, precheck } = onlyProject(projects);
  // A name from the caller wins over the proposal, and both go through the same checks.
  const projectName = newProjectName(args.projectName ?? precheck.suggestedName, parentDir);
  // The last stop before the first change on disk.
  signal.throwIfAborted();
  // With 'recursive', missing parents are created and a folder that exists is no error. As the
  // name was checked above, a refused name leaves no new folder behind.
  await mkdir(parentDir, { recursive: true }).catch((error) => {
    const details = { reason: errorText(error) };
    throw refusal('internal', 'Cannot create parentDir.', undefined, details);
  });
  const request = {
    projectFile,
    projectName,
    parentDir,
    lvglVersion: args.lvglVersion ?? defaultLvglVersion.id,
  };
  const converted = await askConverter(context, 'run', request, 'The conversion');
  const { filePath, projectDir, reportFile, coverage } = converted;
  // After an abort during the conversion, what the plug-in wrote stays on disk, but the page is
  // not asked to open it.
  signal.throwIfAborted();
  // The page may refuse, for example because another project is open. The answer then carries
  // openError and openHint, and the next step begins with opening the project.
  const opened = await context.askPage('project_open', { path: filePath });
  const { display, stats, warnings } = precheck;
  const next = hasScreenshots(referenceScreenshots)
    ? `Call appwizard_compare_screens with referenceScreenshots "${referenceScreenshots}" to compare every screen with the original.`
    : 'No screenshots were given, so there is no comparison; tell the user which items of the report need a manual check.';
  return {
    ok: true,
    data: {
      status: 'converted',
      projectFile: filePath,
      projectDir,
      reportFile,
      coverage,
      source: { projectFile, display, stats, warnings },
      opened: opened.ok,
      ...(!opened.ok && { openError: opened.error, openHint }),
      referenceScreenshots,
      next: opened.ok ? next : `${notOpen}${next}`,
    },
  };
}

/**
 * Sent as the data of a successful call. The client is expected to call again with the same
 * arguments and the user's answer.
 */
const askForScreenshots = {
  status: 'needs-input',
  ask: 'Do you have screenshots of the original AppWizard project (one image per screen, ideally named after the screen, for example ID_SCREEN_Main.png)? If yes, please give the path of the folder or the image file; the converted screens will then be compared with them. If not, I will convert without the comparison.',
  next: 'Show the question above to the user word for word, then END YOUR TURN and wait. Never answer it yourself. After the reply call appwizard_convert again with the same arguments plus referenceScreenshots set to the path the user gave, or to "none" if the user has none.',
};

const openHint =
  'If a project is open: project_save, project_close, then project_open with projectFile.';
const notOpen = 'The project was created but is not open. Open it first (see openHint), then: ';

function checkParentDir(parentDir: string): void {
  checkAbsolutePath(parentDir, 'parentDir');
  // Accepts the characters from space to tilde, the printable part of ASCII. So "/work/my app"
  // passes and "/新" does not.
  if (/^[ -~]*$/.test(parentDir)) return;
  throw refusal(
    'invalid-argument',
    'parentDir must contain only ASCII characters: the build tools cannot handle other characters in paths.',
    'Ask the user for another folder without Chinese characters.',
  );
}

/**
 * Returns the single readable project. No project, several projects, or one without a precheck end
 * in a refusal; for several, the details list their files for the user to choose from.
 */
function onlyProject(projects: readonly InspectedProject[]): {
  readonly projectFile: string;
  readonly precheck: AppWizardPrecheck;
} {
  const [project] = projects;
  if (!project || projects.length > 1) {
    throw refusal(
      'invalid-argument',
      `The folder contains ${projects.length} AppWizard projects.`,
      'Let the user choose one and pass its .AppWizard file as source.',
      { projects: projects.map(({ projectFile }) => projectFile) },
    );
  }
  // The default is for a project that comes with neither a precheck nor an error.
  const { projectFile, precheck, error = 'unknown error' } = project;
  if (precheck) return { projectFile, precheck };
  throw refusal('internal', `The project cannot be read: ${error}.`);
}

/** The plug-in's proposal comes from the name of a file: it has to pass for a name as well. */
function newProjectName(name: string, parentDir: string): string {
  // The tool's own input rule is applied again because a proposal never went through it. It
  // refuses "../x", which would otherwise lead out of parentDir in the join below.
  if (!appWizardConvert.input.projectName.safeParse(name).success) {
    throw refusal(
      'invalid-argument',
      `"${name}" is no name for a project.`,
      'Pass a projectName of letters, digits, "_" and "-".',
    );
  }
  const folder = join(parentDir, name);
  // A file of that name blocks it too. While parentDir itself is missing, nothing can be in the
  // way.
  if (!existsSync(folder)) return name;
  throw refusal(
    'precondition-failed',
    `The folder ${folder} already exists.`,
    'Pick another projectName or parentDir; an existing folder is never overwritten.',
  );
}
