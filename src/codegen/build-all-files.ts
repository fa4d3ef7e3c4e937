import { isDeepStrictEqual } from 'node:util';
import type { GeneratedFile } from '../bridge/codegen-operations.ts';
import { todaysCalendarDate } from '../model/widgets/calendar-date.ts';
import type { BuildContext, BuildInputs } from './core/build-context.ts';
import { createBuildContext } from './core/create-build-context.ts';
import { planVectorFonts } from './core/fonts/vector/vector-font-plan.ts';
import { withImageFilePaths } from './core/images/image-file-paths.ts';
import { screenDir } from '../model/naming/screen-dir.ts';
import { resolveLvglProfile } from './profiles.ts';

/** The C project of a design. With a screen's name, only its files and those of the user. */
export function buildAllFiles(inputs: BuildInputs, screenName?: string): readonly GeneratedFile[] {
  // A calendar without a date shows today's.
  const key = { inputs, today: todaysCalendarDate() };
  if (!last || !isDeepStrictEqual(key, last.key)) last = { key, files: makeFiles(inputs) };
  const { files } = last;
  if (screenName === undefined) return files;
  const screenFile = `generated/screens/${screenDir(screenName)}/${screenName}`;
  const wanted = ['custom/', `${screenFile}.`, `${screenFile}_event.`];
  return files.filter(({ relativePath }) => wanted.some((start) => relativePath.startsWith(start)));
}

/** The editor asks for the same code again and again: to show it, to plan it, to write it, to build it. */
let last: { readonly key: object; readonly files: readonly GeneratedFile[] } | undefined;

function makeFiles(inputs: BuildInputs): readonly GeneratedFile[] {
  const { spec, profile } = resolveLvglProfile(inputs.project.lvglVersion);
  const build = createBuildContext(inputs, spec, profile.target);
  const makeAll = (context: BuildContext) =>
    profile.target.files.flatMap((makeFile) => makeFile(context));
  const withoutPlan = makeAll(build);
  const vectorFonts = planVectorFonts(withoutPlan, build);
  const planned = vectorFonts ? makeAll({ ...build, vectorFonts }) : withoutPlan;
  return withImageFilePaths(planned, inputs.images);
}
