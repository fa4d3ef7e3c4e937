/*
 * Puts together the folders and C files of a project that has no generated design yet.
 * makeScaffold first takes the parts that differ between LVGL versions and returns the function
 * that a profile offers as buildScaffold. That function sets up a build without images and fonts
 * and runs some of the file makers of a real generation on it. Fixed templates and the simulator's
 * files complete the result.
 */
import { resolveLvglVersion } from '../../../model/lvgl/versions.ts';
import { withBuiltColorDepth } from '../../../model/project/built-color-depth.ts';
import type { BuildInputs } from '../build-context.ts';
import { noFonts, noImages } from '../build-context.ts';
import { createBuildContext } from '../create-build-context.ts';
import { orvLangFiles } from '../languages/orv_lang.ts';
import type { LvglProfile } from '../lvgl-profile.ts';
import { fontListFiles, uiUtilFiles } from '../project/fixed-files.ts';
import { buildGuiAppFiles } from '../project/gui_app.ts';
import { lvConfFile } from '../project/lv_conf.ts';
import { type LvConfOptions, newProjectLvConfOptions } from '../project/lv-conf-options.ts';
import type { LvConfSetting } from '../project/lv-conf-settings.ts';
import { themeFiles } from '../project/theme.ts';
import { uiConfigFile } from '../project/ui_config.ts';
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

/**
 * The target and the simulator builders come straight from the profile. The two fields below are
 * needed only to make the scaffold.
 */
interface ScaffoldParts extends Pick<
  LvglProfile,
  'target' | 'buildSimulatorMainC' | 'buildSimulatorCMake'
> {
  readonly uiUtilC: string;
  /**
   * Passed on to lvConfFile, which calls it with the options for a new project instead of those of
   * a full build.
   */
  readonly collectLvConfSettings: (options: LvConfOptions) => readonly LvConfSetting[];
}

/** The C side of a new project, with what its LVGL version has of its own. */
export const makeScaffold =
  ({
    target,
    buildSimulatorMainC,
    buildSimulatorCMake,
    uiUtilC,
    collectLvConfSettings,
  }: ScaffoldParts): LvglProfile['buildScaffold'] =>
  ({ projectName, projectData, lvConfTemplate }) => {
    // From here on the display is read from this project, so the configuration and the simulator's
    // CMake file get the same colour depth. The startup language and the LVGL version are still
    // read from projectData.
    const project = withBuiltColorDepth(projectData);
    const { width, height, colorDepth } = project.display;
    // Empty images and fonts stand in for converted ones. Makers that look up a font find none and
    // have to cope with that.
    const inputs: BuildInputs = {
      project,
      images: noImages,
      fonts: noFonts,
      lvConfTemplate,
      customFiles: [],
      initialLanguage: projectData.i18n?.startupLanguage,
      // No code of the design is made yet, so its names may clash.
      isPreview: true,
    };
    // The version is resolved first, because the context needs it and its profileId later selects
    // the host file system files.
    const build = createBuildContext(inputs, resolveLvglVersion(projectData.lvglVersion), target);
    // These look as after a generation.
    const generatedFiles = [
      uiUtilFiles(uiUtilC),
      uiConfigFile,
      orvLangFiles,
      fontListFiles,
      themeFiles('extension point'),
      lvConfFile(collectLvConfSettings, newProjectLvConfOptions),
    ];
    // The project's name is turned into one for CMake for the root file only. The simulator's
    // builder gets projectName unchanged.
    const cmakeContext = { cmakeName: toCMakeName(projectName) };
    // The ui_init files and ui_objects.h come from the scaffold's own templates, at the same paths
    // where a full generation writes its versions. The code from buildGuiAppFiles is returned
    // apart, as customFiles, and not mixed with the generated files.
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
  };
