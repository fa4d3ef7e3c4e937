import { resourceFiles } from '../../folders/resource-files.ts';

/** Fonts that text can be converted from. */
export const fontExtensions = ['ttf', 'otf'];

export const projectFonts = resourceFiles({
  name: 'font',
  folder: 'fonts',
  extensions: fontExtensions,
});

/** With emWin's bitmap fonts, which are used as they are. */
export const allProjectFonts = resourceFiles({
  name: 'font',
  folder: 'fonts',
  extensions: [...fontExtensions, 'xbf'],
});
