import type { GeneratedFile } from '../bridge/codegen-operations.ts';
import type { BuildContext, BuildInputs } from './core/build-context.ts';
import { createBuildContext } from './core/create-build-context.ts';
import { planVectorFonts } from './core/fonts/vector/vector-font-plan.ts';
import { withImageFilePaths } from './core/images/image-file-paths.ts';
import { screenDir } from './core/project/screen-dir.ts';
import { resolveLvglProfile } from './profiles.ts';

/** The C project of a design. With a screen's name, only its files and those of the user. */
export function buildAllFiles(inputs: BuildInputs, screenName?: string): readonly GeneratedFile[] {
  const { spec, profile } = resolveLvglProfile(inputs.project.lvglVersion);
  const build = createBuildContext(inputs, spec, profile.target);
  const makeAll = (context: BuildContext) =>
    profile.target.files.flatMap((makeFiles) => makeFiles(context));
  const withoutPlan = makeAll(build);
  const vectorFonts = planVectorFonts(withoutPlan, build);
  const planned = vectorFonts ? makeAll({ ...build, vectorFonts }) : withoutPlan;
  const files = withImageFilePaths(planned, inputs.images);
  if (screenName === undefined) return files;
  const screenFile = `generated/screens/${screenDir(screenName)}/${screenName}`;
  const wanted = ['custom/', `${screenFile}.`, `${screenFile}_event.`];
  return files.filter(({ relativePath }) => wanted.some((start) => relativePath.startsWith(start)));
}
