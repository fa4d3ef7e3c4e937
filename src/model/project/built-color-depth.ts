import { profileCapabilities } from '../lvgl/profiles.ts';
import { fitColorDepth } from '../lvgl/versions.ts';
import type { ProjectDocument } from './project-document.ts';

type Colors = Pick<ProjectDocument, 'display' | 'lvglVersion'>;

/** The depth that code is made for. The file may ask for one that LVGL can't be built with. */
export function builtColorDepth({ display, lvglVersion }: Colors): number {
  const { colorDepth } = display;
  return profileCapabilities(lvglVersion).anyColorDepth
    ? colorDepth
    : fitColorDepth(colorDepth, lvglVersion);
}

export function withBuiltColorDepth(project: ProjectDocument): ProjectDocument {
  const colorDepth = builtColorDepth(project);
  return colorDepth === project.display.colorDepth
    ? project
    : { ...project, display: { ...project.display, colorDepth } };
}
