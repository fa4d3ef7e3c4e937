import type { GeneratedFile } from '../bridge/codegen-operations.ts';
import type { BuildInputs } from './core/build-context.ts';
import { createBuildContext } from './core/create-build-context.ts';
import { screenDir } from './core/project/screen-dir.ts';
import { resolveLvglProfile } from './profiles.ts';

/** The C project of a design. With a screen's name, only its files and those of the user. */
export function buildAllFiles(inputs: BuildInputs, screenName?: string): readonly GeneratedFile[] {
  const { spec, profile } = resolveLvglProfile(inputs.project.lvglVersion);
  const build = createBuildContext(inputs, spec, profile.target);
  const files = profile.target.files.flatMap((makeFiles) => makeFiles(build));
  if (screenName === undefined) return files;
  const screenFile = `generated/screens/${screenDir(screenName)}/${screenName}`;
  const wanted = ['custom/', `${screenFile}.`, `${screenFile}_event.`];
  return files.filter(({ relativePath }) => wanted.some((start) => relativePath.startsWith(start)));
}
