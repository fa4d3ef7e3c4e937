/*
 * Follows macros through the editor: free names for new ones, system macros that come and go with
 * fonts and images, renaming that reaches the places of use, and the macros for the sizes of an
 * image. Most cases change a resource or a widget instead of calling a sync action, and so show
 * that the macros follow by themselves.
 */
import { expect, test } from 'vitest';
import type { MacroDef } from '../../../model/macros/macro-def.ts';
import {
  defaultImageSettings,
  type ImageStorage,
} from '../../../model/resources/image-settings.ts';
import type { TypographyVariant } from '../../../model/typographies/typography.ts';
import { anEditor } from '../../../testing/an-editor.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { updateWidget } from './editing.ts';
import { addUserMacro, removeMacro, updateMacro } from './macros.ts';
import { setImageSettingsMap } from './project-settings.ts';
import { addTypography } from './typographies.ts';
import { updateTypographyVariant } from './typography-variants.ts';

const userMacro = (name: string, value = ''): MacroDef => ({ name, value, kind: 'user' });

/**
 * Names the macro OLD, which the renaming below has to find. Another test replaces the source to
 * start without system macros.
 */
const fontVariant: TypographyVariant = {
  language: '',
  fontFile: 'a.ttf',
  size: 14,
  renderMode: 'vector',
  vectorSource: 'virtual',
  vectorMacro: 'OLD',
};

test('a new macro takes the first free number', () => {
  // Numbers 1 and 3 are taken, so the gap at 2 is filled before 4 is considered.
  const macros = ['USER_MACRO_1', 'USER_MACRO_3'].map((name) => userMacro(name));
  expect(anEditor({ kzProject: aProject({ macros }) }).store.run(addUserMacro)).toBe(
    'USER_MACRO_2',
  );
});

test('system macros come and go with their resource and keep their names', () => {
  const typographies = [
    { id: 'Default', variants: [{ ...fontVariant, vectorSource: 'file' as const }] },
  ];
  const editor = anEditor({ kzProject: aProject({ typographies }) });
  const macros = () => editor.state.kzProject?.macros?.map(({ name, value }) => `${name}=${value}`);
  editor.run(updateTypographyVariant, 'Default', '', { vectorSource: 'virtual' });
  expect(macros()).toEqual(['FONT_TTF_A_DATA=', 'FONT_TTF_A_SIZE=']);
  // Both macros belong to the font: the new name is ignored while the value 16 is taken, and the
  // removal does nothing.
  editor.run(updateMacro, 0, { name: 'MINE', value: '16' }).run(removeMacro, 1);
  expect(macros()).toEqual(['FONT_TTF_A_DATA=16', 'FONT_TTF_A_SIZE=']);
  editor.run(updateTypographyVariant, 'Default', '', { vectorSource: 'file' });
  // The macros go although one had a value, and an empty list is stored as no list at all.
  expect(macros()).toBeUndefined();
});

test('fonts name a renamed macro by its new name, also after undo', () => {
  const kzProject = aProject({
    macros: [userMacro('OLD')],
    typographies: [{ id: 'Default', variants: [fontVariant] }],
  });
  // The added typography is a step that can be undone, so that undo has something to take back
  // besides the renaming.
  const editor = anEditor({ kzProject }).run(addTypography, 'Title');
  const index = editor.state.kzProject?.macros?.findIndex(({ name }) => name === 'OLD') ?? -1;
  // Only the typography 'Default' is left after the undo, and it still names NEW: the renaming has
  // reached the history as well.
  editor.run(updateMacro, index, { name: 'NEW' }).undo();
  expect(
    editor.state.kzProject?.typographies?.map(({ variants }) => variants[0]?.vectorMacro),
  ).toEqual(['NEW']);
});

test('an image at an address has a macro for each size in which it is shown', () => {
  const widget = aWidget('lv_img', { w: 20, h: 10, properties: { src: 'logo.png' } });
  const storage: ImageStorage = { source: 'virtual' };
  const editor = anEditor({
    kzProject: aProject({ screens: [aScreen({ widgets: [widget] })] }),
    widgets: [widget],
  });
  const macros = () => editor.state.kzProject?.macros?.map(({ name, value }) => `${name}=${value}`);
  // Putting the image at an address creates its own macro and one for the 20 by 10 in which the
  // widget shows it.
  editor.run(setImageSettingsMap, { 'logo.png': { ...defaultImageSettings, storage } });
  expect(macros()).toEqual(['IMG_LOGO_DATA=', 'IMG_LOGO_FIT_20X10_DATA=']);
  // The macro for 20 by 10 was still empty, so it gives way to the one for the new width.
  editor.run(updateWidget, 'lv_img', { w: 40 });
  expect(macros()).toEqual(['IMG_LOGO_DATA=', 'IMG_LOGO_FIT_40X10_DATA=']);
  // A value that was typed in is not thrown away.
  editor.run(updateMacro, 1, { value: '7' }).run(updateWidget, 'lv_img', { w: 60 });
  // No widget has the width 40 any more, but its macro holds a 7 and stays beside the new one for
  // 60.
  expect(macros()).toEqual([
    'IMG_LOGO_DATA=',
    'IMG_LOGO_FIT_60X10_DATA=',
    'IMG_LOGO_FIT_40X10_DATA=7',
  ]);
});
