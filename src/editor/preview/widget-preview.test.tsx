/*
 * Renders WidgetPreview to static markup and looks for names in the text. The project, its file
 * path and the preview language reach the component through designStore, not through props, so
 * each helper fills the store before it renders.
 */
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test, vi } from 'vitest';
import { aProject, aWidget } from '../../testing/records.ts';
import { designStore } from '../state/design-store.ts';
import { projectImages } from './images/project-images.ts';
import { WidgetPreview } from './widget-preview.tsx';

test('a widget that the LVGL of the project lacks is a gap with its name', () => {
  const drawFor = (lvglVersion: string) => {
    designStore.run((design) => ({ ...design, kzProject: aProject({ lvglVersion }) }));
    return renderToStaticMarkup(<WidgetPreview widget={aWidget('lv_meter')} />);
  };
  // The type still has a preview of its own here, and that one doesn't write the type's name.
  expect(drawFor('v8.3.11')).not.toContain('lv_meter');
  // The angle brackets ask for the name as the whole text of an element, which an attribute
  // wouldn't satisfy.
  expect(drawFor('v9.6.0')).toContain('>lv_meter<');
});

test('an image shows the one that the language has in its place', () => {
  const anImage = (url: string) => ({ url, fileUrl: url, w: 20, h: 20 });
  // Every address yields an image that carries the same address, so the file name in the markup
  // tells which image was chosen.
  vi.spyOn(projectImages, 'peek').mockImplementation(anImage);
  const image = aWidget('lv_img', { properties: { src: 'flag.png' } });
  const languages = [
    { code: 'en', displayName: 'English' },
    { code: 'de', displayName: 'Deutsch', imageOverrides: { 'flag.png': 'fahne.png' } },
  ];
  const drawIn = (previewLanguage: string, useMultiLanguage = true) => {
    const settings = { useMultiLanguage };
    const kzProject = aProject({ settings, i18n: { languages, entries: [] } });
    const projectFilePath = '/demo/demo.json';
    designStore.run((design) => ({ ...design, kzProject, projectFilePath, previewLanguage }));
    // Slashes don't match, so a folder before the name is dropped; without any such name the
    // result is undefined.
    return /\w+\.png/.exec(renderToStaticMarkup(<WidgetPreview widget={image} />))?.[0];
  };
  expect(drawIn('de')).toBe('fahne.png');
  expect(drawIn('en')).toBe('flag.png');
  // A product that can't change its language shows the image itself.
  expect(drawIn('de', false)).toBe('flag.png');
});
