/*
 * One project names files in many different places, and the paths to check are those files plus
 * three that may go. A place the search missed would show up as an extra path in the result, which
 * also keeps the order of the paths given.
 */
import { expect, test } from 'vitest';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { defaultImageSettings } from './image-settings.ts';
import { unusedFiles } from './unused-files.ts';

/**
 * The file name lies inside an array within the action, so it is found only if the search descends
 * through both arrays and objects.
 */
const setImage = (id: string, value: string) => ({
  id,
  type: 'set-style' as const,
  valueChanges: [{ property: 'image' as const, value }],
});

test('only files that nothing in the design names can be deleted', () => {
  const project = aProject({
    screens: [
      aScreen({
        backgroundImage: 'background.png',
        events: [{ id: 'e', code: 'LV_EVENT_CLICKED', actions: [setImage('1', 'by-screen.png')] }],
        widgets: [
          aWidget('lv_animimg', { animImgSrc: ['icons/frame.png'] }),
          aWidget('lv_list', { listItems: [{ type: 'image', text: '', imageSrc: 'item.png' }] }),
          aWidget('lv_meter', {
            meterIndicators: [{ kind: 'needle_img', scaleIndex: 0, imageSrc: 'needle.png' }],
          }),
          aWidget('lv_canvas', {
            canvasShapes: [{ id: 's', type: 'IMAGE', x: 0, y: 0, imageSrc: 'shape.png' }],
          }),
          aWidget('ui_component', {
            componentOverrides: { inner: { properties: { src_released: 'override.png' } } },
          }),
          aWidget('lv_img', { properties: { src: './Other-Case.PNG' } }),
        ],
      }),
    ],
    timers: [
      {
        id: 't',
        varName: 't',
        periodMs: 9,
        autoStart: true,
        actions: [setImage('2', 'timer.png')],
      },
    ],
    i18n: {
      languages: [
        { code: 'de', displayName: 'Deutsch', imageOverrides: { 'a.png': 'german.png' } },
      ],
      entries: [],
    },
    typographies: [{ id: 'Default', variants: [{ language: '', fontFile: 'own.ttf', size: 14 }] }],
    assets: { fonts: ['spare.ttf'], images: ['spare.png'], videos: [] },
    macros: [
      { name: 'A_DATA', value: '', kind: 'system', resource: { type: 'image', ref: 'spare.png' } },
    ],
  });
  // The widget above names other-case.png as "./Other-Case.PNG", so neither the leading "./" nor
  // the case may matter.
  const needed = [
    'background.png',
    'by-screen.png',
    'icons/frame.png',
    'item.png',
    'needle.png',
    'shape.png',
    'override.png',
    'other-case.png',
    'timer.png',
    'german.png',
    'own.ttf',
    'named-by-code.png',
  ];
  // No text of the project names this file; its reference name alone keeps it.
  const settings = { 'named-by-code.png': { ...defaultImageSettings, referenceName: 'logo' } };
  // "frame.png" can go although "icons/frame.png" is used, since whole paths are compared. The
  // spare files stand only in the assets and macros, which don't count as use.
  expect(
    unusedFiles([...needed, 'spare.png', 'frame.png', 'spare.ttf'], project, settings),
  ).toEqual(['spare.png', 'frame.png', 'spare.ttf']);
});
