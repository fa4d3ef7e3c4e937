import { expect, test } from 'vitest';
import { anImageFolder } from '../../../testing/converted-images.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { encodeGif } from '../../core/images/gif/encode-gif.ts';
import { estimateGifMemory } from './gif-memory.ts';

test('animations are told when they need 60 percent of the memory', async () => {
  const gif = { width: 240, height: 240, palette: [], frames: [], delays: [] };
  const projectDir = anImageFolder({ 'cat.gif': encodeGif(gif), 'no.gif': Uint8Array.of(1) });
  const widgets = [
    aWidget('lv_gif', { id: 'small', w: 16, h: 16, properties: { src: 'cat.gif' } }),
    aWidget('lv_gif', { id: 'own', w: 0, properties: { src: ' cat.gif ' } }),
    aWidget('lv_gif', { id: 'none', w: 900, h: 900, properties: { src: 'no.gif' } }),
  ];
  const project = aProject({ screens: [aScreen({ name: 'home', widgets })] });
  expect(await estimateGifMemory(project, projectDir, 376)).toEqual({
    requiredKb: 226,
    budgetKb: 376,
    widgets: [
      { screenName: 'home', widgetVarName: 'own', estimatedKb: 225 },
      { screenName: 'home', widgetVarName: 'small', estimatedKb: 1 },
    ],
  });
  expect(await estimateGifMemory(project, projectDir, 377)).toBeUndefined();
  expect(await estimateGifMemory(aProject(), projectDir, 0)).toBeUndefined();
});
