/*
 * Builds small projects around labels with chosen fonts. aLabel gives a label the style changes
 * from font, and aDesign puts labels on one screen beside a single default typography, which the
 * given fields can replace. vectorDesign does so with five typographies in vector mode. Its three
 * labels refer to theirs by "typo:" and the id; Default and Lost have no label that names them.
 */
import type { ProjectDocument } from '../model/project/project-document.ts';
import type { TypographyVariant } from '../model/typographies/typography.ts';
import { aProject, aScreen, aWidget } from './records.ts';

export const montserrat = 'preset:Montserrat-Medium.ttf';

/** The style of a text in a font. */
export const font = (value: string, size = 16) =>
  [
    ['text_font', value],
    ['font_size', size],
  ].map(([property = '', value = '']) => ({
    property: String(property),
    part: 'main',
    state: 'default',
    value,
  }));

/**
 * Without a size, undefined is passed on, and the default of font applies, which is 16.
 */
export const aLabel = (id: string, text: string, value: string, size?: number) =>
  aWidget('lv_label', { id, properties: { text }, styleChanges: font(value, size) });

/** A design with a default font that takes little time. */
export const aDesign = (
  labels: ReturnType<typeof aLabel>[],
  fields: Partial<ProjectDocument> = {},
) =>
  aProject({
    typographies: [{ id: 'Default', variants: [{ language: '', fontFile: montserrat, size: 14 }] }],
    screens: [aScreen({ widgets: labels })],
    ...fields,
  });

/**
 * The fields come last, so they can replace the font file and even the render mode.
 */
export const vector = (
  size: number,
  fields: Partial<TypographyVariant> = {},
): TypographyVariant => ({
  language: '',
  fontFile: montserrat,
  size,
  renderMode: 'vector',
  ...fields,
});

/** A design whose fonts LVGL draws itself, kept in every way there is. One of them is missing. */
export const vectorDesign = aDesign(
  ['Big', 'File', 'Flash'].map((id) => aLabel(id, 'Text \uf00c', `typo:${id}`)),
  {
    typographies: [
      { id: 'Default', variants: [vector(14)] },
      { id: 'Big', variants: [vector(80)] },
      { id: 'File', variants: [vector(20, { vectorSource: 'file', vectorPath: 'A:/ui/a.ttf' })] },
      {
        id: 'Flash',
        variants: [vector(24, { vectorSource: 'virtual', vectorMacro: 'LOGO_DATA' })],
      },
      { id: 'Lost', variants: [vector(24, { fontFile: 'x.ttf', vectorSource: 'virtual' })] },
    ],
    macros: ['LOGO_DATA', 'LOGO_SIZE'].map((name) => ({ name, value: '1', kind: 'user' })),
  },
);
