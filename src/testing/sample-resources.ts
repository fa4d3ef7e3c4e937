/*
 * Makes an image for each pair of colour format and compression, typographies in several variants,
 * and the widgets that show them all. The path of an image ties everything together: the widget's
 * src, the file's bytes and its conversion settings are all found by it. convertedSampleImages
 * puts these files beside the general samples and converts them for a given project.
 */
import type { ConvertedImages } from '../codegen/core/build-context.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import type { Typography } from '../model/typographies/typography.ts';
import { toTypographyRef } from '../model/typographies/typography-ref.ts';
import type { WidgetNode } from '../model/widgets/widget-node.ts';
import { anImageFolder, convertImagesHere } from './converted-images.ts';
import { aWidget } from './records.ts';
import { sampleImages } from './sample-images.ts';

const colorFormats = [
  'TRUE_COLOR',
  'TRUE_COLOR_ALPHA',
  'INDEXED_8BIT',
  'INDEXED_8BIT_ALPHA',
] as const;

/** Each from another type of file. */
const compressions = [
  ['NONE', 'png'],
  ['RLE', 'bmp'],
  ['L4', 'jpg'],
] as const;

/**
 * Four formats times three compressions give twelve images, such as TRUE_COLOR_RLE.bmp with the
 * bytes of flag.bmp. The picture is the same in all; the file type follows from the compression.
 */
const images = colorFormats.flatMap((colorFormat) =>
  compressions.map(([compression, fileType]) => ({
    path: `${colorFormat}_${compression}.${fileType}`,
    bytes: sampleImages[`flag.${fileType}`],
    settings: { colorFormat, compression },
  })),
);

const montserrat = { language: '', fontFile: 'preset:Montserrat-Medium.ttf', size: 28 };
/**
 * Takes over the size of 28, which Drawn then raises to 32.
 */
const noto = { ...montserrat, fontFile: 'preset:NotoSansCJKsc-Regular.otf' };

export const sampleTypographies: readonly Typography[] = [
  { id: 'Converted', variants: [montserrat, { ...noto, language: 'zh-CN', bpp: 1 }] },
  { id: 'Drawn', variants: [{ ...noto, size: 32, renderMode: 'vector' }] },
];

/** An image of each kind, and a text in each typography. */
export const resourceWidgets: readonly WidgetNode[] = [
  ...images.map(({ path }, index) =>
    aWidget('lv_img', { id: `image_${index}`, w: 48, h: 48, properties: { src: path } }),
  ),
  aWidget('lv_span', {
    id: 'spans',
    spanItems: sampleTypographies.map(({ id }) => ({ text: id, font: toTypographyRef(id) })),
  }),
  ...sampleTypographies.map(({ id }) =>
    aWidget('lv_label', {
      id: `text_${id}`,
      w: 300,
      h: 100,
      textKeys: { text: 'greeting' },
      styleChanges: [
        { property: 'text_font', part: 'main', state: 'default', value: toTypographyRef(id) },
      ],
    }),
  ),
];

export async function convertedSampleImages(project: ProjectDocument): Promise<ConvertedImages> {
  // Only the generated images get settings; the files from sampleImages come without an entry.
  const projectDir = anImageFolder(
    { ...sampleImages, ...Object.fromEntries(images.map(({ path, bytes }) => [path, bytes])) },
    Object.fromEntries(images.map(({ path, settings }) => [path, settings])),
  );
  const converted = await convertImagesHere({ project, projectDir, isDryRun: true });
  // The converter returns its errors in a list, so they are thrown here, all in one message,
  // before incomplete images can reach a caller.
  if (converted.errors.length > 0) throw new Error(converted.errors.join('\n'));
  return converted.images;
}
