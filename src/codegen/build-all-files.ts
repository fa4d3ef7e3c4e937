import type { GeneratedFile } from '../bridge/codegen-operations.ts';
import { screenDir } from '../model/naming/screen-dir.ts';
import type { BuildContext, BuildInputs } from './core/build-context.ts';
import { createBuildContext } from './core/create-build-context.ts';
import { planVectorFonts } from './core/fonts/vector/vector-font-plan.ts';
import { withImageFilePaths } from './core/images/image-file-paths.ts';
import { customFiles } from './core/project/gui_app.ts';
import { filesOfScreen } from './core/project/screen-files.ts';
import { onceInARow } from './once-in-a-row.ts';
import { resolveLvglProfile } from './profiles.ts';

/** The C project of a design. */
export const buildAllFiles = onceInARow(makeAllFiles);

/** The C project of a design, made anew for whoever watches how it is made. */
export function makeAllFiles(inputs: BuildInputs): readonly GeneratedFile[] {
  const build = buildContextOf(inputs);
  const makeAll = (context: BuildContext) =>
    context.target.files.flatMap((makeFile) => makeFile(context));
  const withoutPlan = makeAll(build);
  const vectorFonts = planVectorFonts(withoutPlan, build);
  const planned = vectorFonts ? makeAll({ ...build, vectorFonts }) : withoutPlan;
  return withImageFilePaths(planned, inputs.images);
}

/** The files of one screen, and those of the user. */
export function buildScreenFiles(
  inputs: BuildInputs,
  screenName: string,
): readonly GeneratedFile[] {
  // The code of all screens decides which of them makes a vector font.
  if (inputs.fonts.fontNameByKey.size > 0) {
    const start = `generated/screens/${screenDir(screenName)}/${screenName}`;
    return buildAllFiles(inputs).filter(({ relativePath: path }) =>
      ['custom/', `${start}.`, `${start}_event.`].some((wanted) => path.startsWith(wanted)),
    );
  }
  const build = buildContextOf(inputs);
  const index = inputs.project.screens.findIndex(({ name }) => name === screenName);
  const files = [...filesOfScreen(index, build), ...customFiles(build)];
  return withImageFilePaths(files, inputs.images);
}

function buildContextOf(inputs: BuildInputs): BuildContext {
  const { spec, profile } = resolveLvglProfile(inputs.project.lvglVersion);
  return createBuildContext(inputs, spec, profile.target);
}
