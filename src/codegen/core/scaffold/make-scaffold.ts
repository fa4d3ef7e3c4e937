import { resolveLvglVersion } from '../../../model/lvgl/versions.ts';
import type { BuildInputs } from '../build-context.ts';
import { noFonts, noImages } from '../build-context.ts';
import { createBuildContext } from '../create-build-context.ts';
import type { LvglProfile, Scaffold, ScaffoldOptions } from '../lvgl-profile.ts';
import type { FileMaker } from '../lvgl-target.ts';
import { buildGuiAppFiles } from '../project/gui_app.ts';
import { hostFsFiles } from '../simulator/host-fs-files.ts';
import { toCMakeName } from '../simulator/simulator-cmake.ts';
import { textFile } from '../templates/generated-files.ts';
import { renderTemplate } from '../templates/template-renderer.ts';
import rootCMake from './CMakeLists.txt.hbs?raw';
import lvglReadme from './lvgl-readme.md?raw';
import orvUiH from './orv_ui.h?raw';
import uiInitC from './ui_init.c.hbs?raw';
import uiInitH from './ui_init.h.hbs?raw';
import uiObjectsH from './ui_objects.h.hbs?raw';

interface ScaffoldParts extends Pick<
  LvglProfile,
  'target' | 'buildSimulatorMainC' | 'buildSimulatorCMake'
> {
  /** Files that look as after a generation. */
  readonly generatedFiles: readonly FileMaker[];
}

/** The C side of a new project, with what its LVGL version has of its own. */
export function makeScaffold(
  { projectName, projectData, lvConfTemplate }: ScaffoldOptions,
  { target, buildSimulatorMainC, buildSimulatorCMake, generatedFiles }: ScaffoldParts,
): Scaffold {
  const { width, height, colorDepth } = projectData.display;
  const inputs: BuildInputs = {
    project: projectData,
    images: noImages,
    fonts: noFonts,
    lvConfTemplate,
    customFiles: [],
    initialLanguage: projectData.i18n?.startupLanguage,
    // No code of the design is made yet, so its names may clash.
    isPreview: true,
  };
  const build = createBuildContext(inputs, resolveLvglVersion(projectData.lvglVersion), target);
  const cmakeContext = { cmakeName: toCMakeName(projectName) };
  return {
    dirs: [
      'generated/screens',
      'generated/image',
      'generated/font',
      'simulator/lib',
      'simulator/build',
    ],
    files: [
      { relativePath: 'CMakeLists.txt', content: renderTemplate(rootCMake, cmakeContext) },
      textFile('generated/ui_init.h', uiInitH),
      textFile('generated/ui_init.c', uiInitC),
      textFile('generated/ui_objects.h', uiObjectsH),
      ...generatedFiles.flatMap((makeFiles) => makeFiles(build)),
      {
        relativePath: 'simulator/CMakeLists.txt',
        content: buildSimulatorCMake({ projectName, colorDepth }),
      },
      { relativePath: 'simulator/main.c', content: buildSimulatorMainC(width, height) },
      { relativePath: 'simulator/orv_ui.h', content: orvUiH },
      { relativePath: 'simulator/third_party/lvgl/README.md', content: lvglReadme },
      ...hostFsFiles(build.version.profileId),
    ],
    customFiles: buildGuiAppFiles(projectName),
  };
}
