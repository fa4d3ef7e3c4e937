import { profileThemeMetrics } from '../lvgl/profiles.ts';
import type { ProjectDocument } from '../project/project-document.ts';

/** The display measure that theme lookups need; without a project that of a 480 x 320 display. */
export function projectDispRes(project: ProjectDocument | null | undefined): number {
  const { width = 480, height = 320 } = project?.display ?? {};
  return profileThemeMetrics(project?.lvglVersion).dispRes(width, height);
}
