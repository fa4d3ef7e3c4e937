import { nowIso } from '../../../../base/clock.ts';
import type { ProjectPropertiesDocument } from '../../../../bridge/project-export-operations.ts';
import type { ProjectDocument } from '../../../../model/project/project-document.ts';

/** What other tools may want to know of a project. */
export function buildProjectPropertiesExport(
  { projectInfo, lvglVersion, display, screens, assets, settings }: ProjectDocument,
  filePath: string | null,
): ProjectPropertiesDocument {
  const { name, createdAt, modifiedAt, createdWithVersion = '' } = projectInfo;
  const { width, height, colorDepth } = display;
  const { fonts, images } = assets;
  return {
    schema: 'tarnwick.project-properties',
    version: 1,
    exportedAt: nowIso(),
    project: {
      name,
      filePath,
      projectDirectory: projectDirectoryOf(filePath),
      lvglVersion,
      createdAt,
      modifiedAt,
      createdWithVersion,
    },
    display: { width, height, resolution: `${width}x${height}`, colorDepth },
    target: { operatingSystem: 'Windows' },
    screens: screens.map(({ id, name, widgets }) => ({ id, name, widgetCount: widgets.length })),
    assets: { fontCount: fonts.length, imageCount: images.length, fonts, images },
    settings,
  };
}

/**
 * The project's folder as the system writes it, unlike the one that the host is told. Empty without
 * a file.
 */
export const projectDirectoryOf = (filePath: string | null): string =>
  (filePath ?? '').replace(/[/\\][^/\\]*$/, '');
