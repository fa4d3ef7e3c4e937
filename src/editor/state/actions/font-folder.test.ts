import { expect, test } from 'vitest';
import { anEditor } from '../../../testing/an-editor.ts';
import { aProject, aWidget } from '../../../testing/records.ts';
import { t } from '../../i18n/texts.ts';
import { syncFontFolder } from './font-folder.ts';

const assets = { fonts: ['old.ttf', 'both.ttf'], images: [], videos: [] };

function font(value: string) {
  return { property: 'text_font', part: 'main', state: 'default', value };
}

test('the font list follows the folder, and fonts that the design misses are named', () => {
  const editor = anEditor({
    projectFilePath: 'a',
    kzProject: aProject({
      assets,
      typographies: [
        { id: 'Title', variants: [{ language: '', fontFile: 'old.ttf', size: 9 }] },
        { id: 'Note', variants: [{ language: 'de', fontFile: 'old.ttf', size: 9 }] },
      ],
      i18n: { languages: [{ code: 'de', displayName: 'Deutsch' }], entries: [] },
    }),
    widgets: [aWidget('lv_label', { id: 'a', styleChanges: [font('new.ttf'), font('lost.ttf')] })],
  });
  editor.run(syncFontFolder, 'a', ['new.ttf', 'both.ttf']);
  expect(editor.state.kzProject?.assets.fonts).toEqual(['both.ttf', 'new.ttf']);
  expect(editor.state.isProjectDirty).toBe(true);

  const defaultVariant = t('logs.font.missingSourceDefaultVariant');
  const sources = [
    t('logs.font.missingSourceTypography', { typography: 'Title', language: defaultVariant }),
    t('logs.font.missingSourceTypography', { typography: 'Note', language: 'Deutsch' }),
  ].join('、');
  const names = [
    t('logs.font.missingFileEntry', {
      file: 'lost.ttf',
      sources: t('logs.font.missingSourceWidget', { varName: 'a' }),
    }),
    t('logs.font.missingFileEntry', { file: 'old.ttf', sources }),
  ].join('；');
  expect(editor.log).toEqual([`[WARN] ${t('logs.font.missingReferenced', { names })}`]);
});

test('a late answer does not touch the project that was opened meanwhile', () => {
  const editor = anEditor({ projectFilePath: 'b', kzProject: aProject({ assets }) });
  const { state } = editor;
  expect(editor.run(syncFontFolder, 'a', []).state).toBe(state);
  expect(editor.run(syncFontFolder, 'b', ['old.ttf', 'both.ttf']).state).toBe(state);
});
