import { defaultLvglVersion, fitColorDepth, isSameLvglProfile } from '../../model/lvgl/versions.ts';
import { hasNonAsciiChars } from '../../model/project/has-non-ascii-chars.ts';
import type { BoardRef, DisplayConfig } from '../../model/project/project-document.ts';
import type { TextKey } from '../i18n/texts.ts';

export interface ProjectPlace {
  readonly projectName: string;
  /** The folder in which the project gets its own. */
  readonly projectPath: string;
}

/** What the wizard asks about a new project. */
export interface NewProjectForm extends ProjectPlace {
  readonly lvglVersion: string;
  /** `simulatorDevice`, or the id of a board template. */
  readonly deviceTemplate: string;
  readonly board?: BoardRef;
  /** What the board has left for LVGL. */
  readonly boardLvglMemKb?: number;
  /** `emptyTemplate`, or what `toLocalTemplateValue` makes of a project file. */
  readonly appTemplate: string;
  readonly localTemplateName?: string;
  readonly localTemplateDescription?: string;
  /** A data URL. */
  readonly localTemplateScreenshot?: string;
  readonly colorDepth: number;
  readonly resolution: Resolution;
  /** The user types the resolution. */
  readonly customResolution: boolean;
}

/** A template that the wizard starts with, or that is chosen in it. */
export interface WizardPreset {
  readonly form: Pick<NewProjectForm, 'lvglVersion' | 'appTemplate'> & Partial<NewProjectForm>;
  /** Where the template was unpacked. Nobody needs it once the project is there. */
  readonly temporaryFolder: string;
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

/** The device of a project that is made for no board. */
export const simulatorDevice = 'simulator';

export const emptyTemplate = 'empty-ui';

const localTemplatePrefix = 'local:';

export const toLocalTemplateValue = (path: string): string => localTemplatePrefix + path;

/** The path of the project file, when it is one that the project starts from. */
export function fromLocalTemplateValue(value: string): string | undefined {
  return value.startsWith(localTemplatePrefix)
    ? value.slice(localTemplatePrefix.length)
    : undefined;
}

export const newProjectDefaults: NewProjectForm = {
  lvglVersion: defaultLvglVersion.id,
  deviceTemplate: simulatorDevice,
  appTemplate: emptyTemplate,
  projectName: '',
  projectPath: '',
  colorDepth: 16,
  resolution: resolutionPresets[0],
  customResolution: false,
};

/** Boards and templates go with their generation of LVGL. */
export function applyLvglVersionChange(
  form: NewProjectForm,
  lvglVersion: string,
): Partial<NewProjectForm> {
  return {
    lvglVersion,
    colorDepth: fitColorDepth(form.colorDepth, lvglVersion),
    ...(!isSameLvglProfile(form.lvglVersion, lvglVersion) && {
      deviceTemplate: simulatorDevice,
      board: undefined,
      boardLvglMemKb: undefined,
      ...chooseTemplate(emptyTemplate),
    }),
  };
}

export function chooseTemplate(appTemplate: string, name?: string): Partial<NewProjectForm> {
  return {
    appTemplate,
    localTemplateName: name,
    localTemplateDescription: undefined,
    localTemplateScreenshot: undefined,
  };
}

/** What is drawn for a display stays on such a one. Only a board has a display of its own. */
export function withTemplateDisplay(
  form: NewProjectForm,
  { width, height, colorDepth }: DisplayConfig,
  isExample: boolean,
): NewProjectForm {
  if (form.board && !isExample) return form;
  return { ...form, colorDepth, ...resolutionFields({ width, height }) };
}

/** A size that is no preset is one of the user's own. */
export function resolutionFields(size: Resolution): Partial<NewProjectForm> {
  const preset = resolutionPresets.find(
    ({ width, height }) => width === size.width && height === size.height,
  );
  return { resolution: preset ?? size, customResolution: !preset };
}

export type FormErrors = { readonly [Field in keyof ProjectPlace]?: TextKey };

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

export function validateForm({ projectName, projectPath }: ProjectPlace): FormErrors {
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
