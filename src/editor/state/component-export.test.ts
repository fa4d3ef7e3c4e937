import { expect, test } from 'vitest';
import { anEditor } from '../../testing/an-editor.ts';
import { aWidget } from '../../testing/records.ts';
import { t } from '../i18n/texts.ts';
import { type ComponentExportResult, exportComponents } from './component-export.ts';

test('the user is told where the packages are and what is missing from them', async () => {
  const files = [
    {
      name: 'Card',
      filePath: 'out/Card.kzcomp',
      missingImages: ['a.png', 'b.png'],
      missingFonts: [],
    },
    { name: 'Dial', filePath: 'out/Dial.kzcomp', missingImages: [], missingFonts: [] },
  ];
  const failed = [{ name: 'Gauge', error: 'no-components' }];
  const result = { ok: true, files, failed, directory: 'out' } as const;
  const editor = anEditor({ projectFilePath: 'demo.kzlvgl', widgets: [aWidget('lv_btn')] });
  const exporter = async ({ project }: { project: { screens: readonly object[] } }) => {
    expect(project.screens).toMatchObject([{ widgets: [{ type: 'lv_btn' }] }]);
    return result;
  };
  expect(await exportComponents(editor.store, exporter, ['c', 'd', 'g'])).toBe(result);
  const missing = { count: 2, paths: 'Card: a.png, b.png' };
  expect(editor.log).toEqual([
    `[INFO] ${t('logs.component.exported', { count: 2, path: 'out' })}`,
    `[WARN] ${t('logs.component.exportMissingImages', missing)}`,
    `[ERROR] ${t('logs.component.exportFailed', { error: 'Gauge: no-components' })}`,
  ]);
});

test.each([
  { projectFilePath: 'demo.kzlvgl', error: 'canceled', lines: 0 },
  { projectFilePath: 'demo.kzlvgl', error: 'disk full', lines: 1 },
  { projectFilePath: null, error: 'no-project', lines: 0 },
])(
  'an export that ends with "$error" logs $lines lines',
  async ({ projectFilePath, error, lines }) => {
    const editor = anEditor({ projectFilePath });
    const exporter = async (): Promise<ComponentExportResult> => ({ ok: false, error });
    expect(await exportComponents(editor.store, exporter, [])).toEqual({ ok: false, error });
    expect(editor.log).toHaveLength(lines);
  },
);
