import { expect, test } from 'vitest';
import { anEditor } from '../../../testing/an-editor.ts';
import { aProject } from '../../../testing/records.ts';
import { addFontAsset, removeFontAsset, removeImageAsset } from './assets.ts';

test('resources are removed by their path or by their file name alone', () => {
  const fonts = ['a.ttf', 'ui/a.ttf', 'b.ttf'];
  const images = ['ui/logo.C', 'logo.png'];
  const editor = anEditor({ kzProject: aProject({ assets: { fonts, images, videos: [] } }) });
  const { state } = editor;
  expect(editor.run(addFontAsset, 'a.ttf').run(removeFontAsset, 'c.ttf').state).toBe(state);
  editor.run(removeFontAsset, 'a.ttf').run(removeImageAsset, 'logo').run(addFontAsset, 'c.ttf');
  expect(editor.state.kzProject?.assets).toEqual({
    fonts: ['b.ttf', 'c.ttf'],
    images: ['logo.png'],
    videos: [],
  });
});
