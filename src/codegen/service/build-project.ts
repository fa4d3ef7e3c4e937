import type { CodegenRequest, GeneratedFile } from '../../bridge/codegen-operations.ts';
import { clipComponentWidgets } from '../../model/components/component-contents.ts';
import { withBuiltColorDepth } from '../../model/project/built-color-depth.ts';
import { resolveInside } from '../../platform/files/resolve-inside.ts';
import type { Folders } from '../../platform/folders/folders.ts';
import { buildAllFiles, buildScreenFiles } from '../build-all-files.ts';
import { hostFsFiles } from '../core/simulator/host-fs-files.ts';
import { resolveLvglProfile } from '../profiles.ts';
import { readLvConfTemplate } from '../read-lv-conf-template.ts';
import type {
  ConvertFonts,
  ConvertImages,
  FontConversion,
  ImageConversion,
  MustStay,
} from './conversions.ts';
import { listCustomFiles } from './files/custom-files.ts';
import { withKeptYears } from './files/kept-years.ts';

/** What code is made from besides the design. */
export interface CodegenContext {
  readonly folders: Folders;
  readonly convertImages: ConvertImages;
  readonly convertFonts: ConvertFonts;
}

/** The code of a design, by who owns the files. */
export interface BuiltProject {
  /** Rewritten by every generation. */
  readonly generatedFiles: readonly GeneratedFile[];
  /** The user's, with a start for those that have to be there. */
  readonly customFiles: readonly GeneratedFile[];
  /** For the simulator and the preview; never part of the product. */
  readonly hostFiles: readonly GeneratedFile[];
  readonly images: ImageConversion;
  readonly fonts: FontConversion;
}

export interface BuildOptions {
  readonly isDryRun: boolean;
  readonly mustStay?: MustStay;
  /** Only the code of this screen, and the user's. */
  readonly screenName?: string;
}

const convertedFolders = ['generated/font', 'generated/storage_export', 'simulator/host/font'];

/** Makes the code in memory. Of all that it calls, only the conversions may write. */
export async function buildProject(
  { folders, convertImages, convertFonts }: CodegenContext,
  request: CodegenRequest,
  { isDryRun, mustStay, screenName }: BuildOptions,
): Promise<BuiltProject> {
  const { projectDir, outputDir = projectDir, initialLanguage, emitPreviewHost = false } = request;
  const project = withBuiltColorDepth(clipComponentWidgets(request.project));
  // Stops before the slow conversions when there is no code for this LVGL.
  const { profile } = resolveLvglProfile(project.lvglVersion);

  // The conversions write there long before the rest is found to lie outside the project.
  if (!isDryRun) for (const folder of convertedFolders) resolveInside(projectDir, folder);

  const fonts = await convertFonts({ project, projectDir, isDryRun, mustStay });
  const images = await convertImages({ project, projectDir, isDryRun, mustStay, screenName });
  const inputs = {
    project,
    images: images.images,
    fonts: fonts.fonts,
    lvConfTemplate: readLvConfTemplate(folders, project.lvglVersion),
    customFiles: await listCustomFiles(projectDir),
    initialLanguage,
    isPreview: emitPreviewHost,
  };
  const files =
    screenName === undefined ? buildAllFiles(inputs) : buildScreenFiles(inputs, screenName);
  const isCustom = ({ relativePath }: GeneratedFile) => relativePath.startsWith('custom/');
  return {
    generatedFiles: withKeptYears(
      files.filter((file) => !isCustom(file)),
      outputDir,
    ),
    customFiles: files.filter(isCustom),
    hostFiles: withKeptYears(
      hostFsFiles(profile.id, fonts.hostFonts, images.hostImages),
      projectDir,
    ),
    images,
    fonts,
  };
}
