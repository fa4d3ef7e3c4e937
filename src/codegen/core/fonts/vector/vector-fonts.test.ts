import { expect, test } from 'vitest';
import type { ProjectDocument } from '../../../../model/project/project-document.ts';
import type { TypographyVariant } from '../../../../model/typographies/typography.ts';
import { compilerMessages, testWithGcc } from '../../../../testing/compile-c.ts';
import { buildInputs } from '../../../../testing/generated-code.ts';
import { aProject, aScreen, aWidget } from '../../../../testing/records.ts';
import { buildAllFiles } from '../../../build-all-files.ts';
import { noFonts } from '../../build-context.ts';
import { collectFontRequests } from '../font-requests.ts';
import { vectorFontFiles } from './vector-font-files.ts';

const vector = (size: number, fields: Partial<TypographyVariant> = {}): TypographyVariant => ({
  language: '',
  fontFile: 'DIN Pro.ttf',
  size,
  renderMode: 'vector',
  ...fields,
});

test('print', () => {
  const project = p();
  const files = buildAllFiles(buildInputs(project, { fonts: fontsOf(project) }));
  for (const f of files)
    if (/ui_vector|ui_init|ui_objects|ui_fonts|home.c/.test(f.relativePath))
      console.log('=====', f.relativePath, '\n', f.content.replaceAll('\r', ''));
});

function p(): ProjectDocument {
  const label = (id: string, typo: string) =>
    aWidget('lv_label', {
      id,
      styleChanges: [
        { property: 'text_font', part: 'main', state: 'default', value: `typo:${typo}` },
      ],
    });
  return aProject({
    typographies: [
      { id: 'Big', variants: [vector(48)] },
      { id: 'Small', variants: [vector(16)] },
      { id: 'File', variants: [vector(20, { vectorSource: 'file' })] },
      {
        id: 'Flash',
        variants: [
          vector(20, { fontFile: 'x.ttf', vectorSource: 'virtual', vectorMacro: 'X_DATA' }),
        ],
      },
    ],
    macros: [
      { name: 'X_DATA', value: '0x90000000', kind: 'user' },
      { name: 'X_SIZE', value: '100', kind: 'user' },
    ],
    screens: [
      aScreen({ id: 'home', name: 'home', widgets: [label('a', 'Big'), label('b', 'Flash')] }),
      aScreen({ id: 'menu', name: 'menu', widgets: [label('a2', 'Big'), label('c', 'File')] }),
    ],
  });
}

function fontsOf(project: ProjectDocument) {
  const names = vectorFontFiles(project, collectFontRequests(project)).flatMap(
    (file) => file.names,
  );
  const t = (project.typographies ?? []).map(
    ({ id, variants }) =>
      [
        `typo:${id}`,
        names.find(([key]) =>
          key.startsWith(`${variants[0]?.fontFile}::${variants[0]?.size}`),
        )?.[1] ?? '',
      ] as const,
  );
  return { ...noFonts, fontNameByKey: new Map([...names, ...t]) };
}

testWithGcc('compiles', () => {
  const project = p();
  expect(compilerMessages(project, { fonts: fontsOf(project) })).toBe('');
});
