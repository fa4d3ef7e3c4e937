/*
 * Builds a package for each requested component and hands them to the host, which writes the
 * files. The image settings are read once and shared by the packages, as is the creation time.
 * Refusals come back as a result with ok set to false and an error.
 */
import { nowIso } from '../../../base/clock.ts';
import type { ExportedPackage } from '../../../bridge/component-package-operations.ts';
import { askHost } from '../ask-host.ts';
import type { ComponentExporter } from '../component-export.ts';
import { projectDirOf } from '../project-paths.ts';
import { buildComponentPackage } from './build-component-package.ts';
import { readImageSettings } from './import-packages.ts';

/** One component goes into a file, several into a folder, a file each. The user chooses where. */
export const exportComponentPackages: ComponentExporter = async ({
  project,
  projectFilePath,
  componentIds,
}) => {
  const projectDir = projectDirOf(projectFilePath);
  const imageSettings = await readImageSettings(projectFilePath);
  const meta = { now: nowIso() };
  // Each component is packaged alone, so a typography that two of them use goes into both. An id
  // that the project doesn't have drops out silently.
  const items = componentIds.flatMap((id) => {
    const content = buildComponentPackage(project, imageSettings, [id], meta);
    return content ? { content, fileName: content.components[0]?.name ?? id } : [];
  });
  const [first, ...others] = items;
  if (!first) return { ok: false, error: 'no-components' };
  // What counts is the packages made, not the ids asked for: three ids of which one exists give a
  // single file.
  if (others.length === 0) {
    const { fileName: name, content } = first;
    const defaultFileName = `${name}.kzcomp`;
    const answer = await askHost((api) =>
      api.componentExport({ projectDir, content, defaultFileName }),
    );
    if (!answer.success) return { ok: false, error: answer.error };
    return { ok: true, files: [exportedFile(name, answer)], failed: [] };
  }
  const answer = await askHost((api) => api.componentExportMany({ projectDir, items }));
  if (!answer.success) return { ok: false, error: answer.error };
  const { directory, files, failed = [] } = answer;
  // The export counts as successful even when some files failed; those are listed by name in
  // failed.
  return {
    ok: true,
    directory,
    files: files.map((file) => exportedFile(file.fileName, file)),
    failed: failed.map(({ fileName: name, error }) => ({ name, error })),
  };
};

/**
 * Lists that the host leaves out become empty ones, so readers of the result needn't check for
 * them.
 */
function exportedFile(name: string, { filePath, missingImages, missingFonts }: ExportedPackage) {
  return { name, filePath, missingImages: missingImages ?? [], missingFonts: missingFonts ?? [] };
}
