/*
 * Pins the sizes and the threshold of the GIF memory warning, with files in a temporary image
 * folder that are really read.
 */
import { expect, test } from 'vitest';
import { anImageFolder } from '../../../testing/converted-images.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { encodeGif } from '../../core/images/gif/encode-gif.ts';
import { estimateGifMemory, readGifPixelBytes } from './gif-memory.ts';

test('animations are told when they need 60 percent of the memory', async () => {
  const gif = { width: 240, height: 240, palette: [], frames: [], delays: [] };
  // The single byte in no.gif is no GIF, so the widget none must be left out in spite of its 900
  // by 900 size.
  const projectDir = anImageFolder({ 'cat.gif': encodeGif(gif), 'no.gif': Uint8Array.of(1) });
  const widgets = [
    aWidget('lv_gif', { id: 'small', w: 16, h: 16, properties: { src: 'cat.gif' } }),
    aWidget('lv_gif', { id: 'own', w: 0, properties: { src: ' cat.gif ' } }),
    aWidget('lv_gif', { id: 'none', w: 900, h: 900, properties: { src: 'no.gif' } }),
  ];
  const project = aProject({ screens: [aScreen({ name: 'home', widgets })] });
  const gifPixelBytes = await readGifPixelBytes(project, projectDir);
  // At 4 bytes a pixel, 240 by 240 takes 225 KB and 16 by 16 takes 1 KB. Of 376 KB, 60 percent is
  // 225.6, which 226 reaches; of 377 KB it is 226.2.
  expect(estimateGifMemory(project, gifPixelBytes, 376)).toEqual({
    requiredKb: 226,
    budgetKb: 376,
    widgets: [
      { screenName: 'home', widgetVarName: 'own', estimatedKb: 225 },
      { screenName: 'home', widgetVarName: 'small', estimatedKb: 1 },
    ],
  });
  expect(estimateGifMemory(project, gifPixelBytes, 377)).toBeUndefined();
  // With a budget of 0 the threshold is 0 as well, so the lack of animations has to prevent the
  // warning.
  expect(estimateGifMemory(aProject(), gifPixelBytes, 0)).toBeUndefined();

  // Each needs a player besides.
  const on9 = { ...project, lvglVersion: 'v9.6.0' };
  const warning = estimateGifMemory(on9, await readGifPixelBytes(on9, projectDir), 256);
  expect(warning?.widgets.map(({ estimatedKb }) => estimatedKb)).toEqual([249, 25]);
});
