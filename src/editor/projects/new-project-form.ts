import { defaultLvglVersion, fitColorDepth } from '../../model/lvgl/versions.ts';
import type { TextKey } from '../i18n/texts.ts';
import { hasNonAsciiChars } from '../state/has-non-ascii-chars.ts';

/** What the wizard asks about a new project. */
export interface NewProjectForm {
  readonly lvglVersion: string;
  readonly projectName: string;
  /** The folder in which the project gets its own. */
  readonly projectPath: string;
  readonly colorDepth: number;
  readonly resolution: Resolution;
  /** The user types the resolution. */
  readonly customResolution: boolean;
}

export interface Resolution {
  readonly width: number;
  readonly height: number;
}

export const resolutionPresets = [
  { width: 320, height: 240 },
  { width: 480, height: 272 },
  { width: 480, height: 320 },
  { width: 800, height: 480 },
  { width: 1024, height: 600 },
] as const satisfies readonly Resolution[];

export const newProjectDefaults: NewProjectForm = {
  lvglVersion: defaultLvglVersion.id,
  projectName: '',
  projectPath: '',
  colorDepth: 16,
  resolution: resolutionPresets[0],
  customResolution: false,
};

export function applyLvglVersionChange(
  { colorDepth }: NewProjectForm,
  lvglVersion: string,
): Partial<NewProjectForm> {
  return { lvglVersion, colorDepth: fitColorDepth(colorDepth, lvglVersion) };
}

export type FormErrors = { readonly [Field in 'projectName' | 'projectPath']?: TextKey };

/** What can be said while the user types. Blanks around a name may be on their way out. */
export function errorsWhileTyping(
  errors: FormErrors,
  changes: Partial<NewProjectForm>,
): FormErrors {
  const { projectName, projectPath } = changes;
  return {
    projectName: projectName === undefined ? errors.projectName : nameError(projectName.trim()),
    projectPath: projectPath === undefined ? errors.projectPath : undefined,
  };
}

export function validateForm({ projectName, projectPath }: NewProjectForm): FormErrors {
  return { projectName: nameError(projectName), projectPath: pathError(projectPath) };
}

function nameError(name: string): TextKey | undefined {
  if (!name.trim()) return 'wizard.projectConfig.validation.nameRequired';
  if (!/^[\w-]+$/.test(name)) return 'wizard.projectConfig.validation.invalidName';
  return undefined;
}

function pathError(path: string): TextKey | undefined {
  if (!path.trim()) return 'wizard.projectConfig.validation.pathRequired';
  if (hasNonAsciiChars(path)) return 'wizard.projectConfig.validation.nonAsciiPathWarning';
  return undefined;
}
