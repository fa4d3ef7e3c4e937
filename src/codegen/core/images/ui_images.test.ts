import { expect, test } from 'vitest';
import { defaultImageSettings } from '../../../model/resources/image-settings.ts';
import { aBuild, buildInputs } from '../../../testing/generated-code.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { buildAllFiles } from '../../build-all-files.ts';
import { noImages } from '../build-context.ts';
import { uiImagesFile } from './ui_images.ts';

const images = {
  ...noImages,
  imageNameByPath: new Map([
    ['ui/logo.png', 'img_ui_logo'],
    ['ui/logo.png\n100x50\nSTRETCH', 'img_ui_logo_fit_100x50'],
    ['ui/logo.png\n80x80\nCENTER', 'img_ui_logo_center_80x80'],
    ['one.png\n9x9\nTILE', 'img_one_tile_9x9'],
    ['two.png\n1x1\nSTRETCH', 'img_two_fit_1x1'],
    ['two.png\n2x2\nSTRETCH', 'img_two_fit_2x2'],
    ['named.png', 'img_named'],
    ['stored.png', 'img_stored'],
    ['gif:cat.gif', 'gif_cat|1|1'],
  ]),
  filePathBySymbol: new Map([['img_stored', 'S:/"a".png']]),
  imageSettings: {
    'named.png': { ...defaultImageSettings, referenceName: 'one' },
    'one.png': { ...defaultImageSettings, referenceName: 'not one' },
  },
};

test("the user's code finds images by names that stay", () => {
  const [header] = uiImagesFile(aBuild(aProject(), { images }));
  expect(header?.content.match(/^#define UI_IMAGE_.*$/gm)).toEqual([
    '#define UI_IMAGE_ONE (&img_named)',
    '#define UI_IMAGE_ONE_2 (&img_one_tile_9x9)',
    '#define UI_IMAGE_TWO_1X1 (&img_two_fit_1x1)',
    '#define UI_IMAGE_TWO_2X2 (&img_two_fit_2x2)',
    '#define UI_IMAGE_UI_LOGO (&img_ui_logo)',
    '#define UI_IMAGE_UI_LOGO_100X50 (&img_ui_logo_fit_100x50)',
    '#define UI_IMAGE_UI_LOGO_80X80_CENTER (&img_ui_logo_center_80x80)',
  ]);
  expect(uiImagesFile(aBuild(aProject()))).toEqual([]);
});

test('code names an image that stays a file by its path, and leaves texts alone', () => {
  const widgets = [
    aWidget('lv_img', { properties: { src: 'stored.png' } }),
    aWidget('lv_label', { properties: { text: 'R&D: &img_stored' } }),
  ];
  const project = aProject({ screens: [aScreen({ widgets })] });
  const files = buildAllFiles(buildInputs(project, { images }));
  const code = files.find(({ relativePath }) => relativePath.endsWith('/screen.c'))?.content;
  expect(code?.match(/.*img_stored.*|.*lv_img_set_src.*/g)).toEqual([
    '    lv_img_set_src(scr->lv_img, "S:/\\"a\\".png");',
    '    lv_label_set_text(scr->lv_label, "R&D: &img_stored");',
  ]);
});
