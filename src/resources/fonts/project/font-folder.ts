import { fontExtensions } from '../../../model/resources/import-extensions.ts';
import { prebuiltFontExtension } from '../../../model/typographies/prebuilt-font.ts';
import { resourceFiles } from '../../folders/resource-files.ts';

export const projectFonts = resourceFiles({
  name: 'font',
  folder: 'fonts',
  extensions: fontExtensions,
});

/** The fonts that a project can use, with emWin's bitmap fonts, which are used as they are. */
export const usableFontExtensions = [...fontExtensions, prebuiltFontExtension];

export const allProjectFonts = resourceFiles({
  name: 'font',
  folder: 'fonts',
  extensions: usableFontExtensions,
});
