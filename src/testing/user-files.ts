/*
 * Makes image and font files while the module loads, and a project whose one screen shows them.
 * The images are drawn as SVG and turned into PNG and JPEG by sharp, and the font is a subset of a
 * packaged variable font. File names tie the parts together: the keys of userImages and userFonts
 * are the assets of the project, and its widgets and typographies refer to the same names.
 */
import { readFile } from 'node:fs/promises';
import sharp from 'sharp';
import type { Box } from '../model/geometry/box.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { toTypographyRef } from '../model/typographies/typography-ref.ts';
import type { WidgetNode } from '../model/widgets/widget-node.ts';
import { packagedFile } from '../resources/fonts/font-files.ts';
import { subsetFontBuffer } from '../resources/fonts/font-subset.ts';
import { aProject, aScreen, aWidget } from './records.ts';
import { styled } from './widget-samples.ts';

// Files as people have them: large, in the colours of a phone, with many weights in one font.

/** A logo eight times as large as it is shown, with lines and letters that are then thin. */
const logo = `<svg xmlns="http://www.w3.org/2000/svg" width="512" height="512" viewBox="0 0 64 64">
  <circle cx="32" cy="32" r="30" fill="#fff" stroke="#0b5394" stroke-width="1.5"/>
  <path d="M8 40 L22 18 L32 34 L42 14 L56 40" fill="none" stroke="#e91e63"/>
  <text x="32" y="52" font-family="DejaVu Sans" font-size="9" text-anchor="middle">Logo</text>
</svg>`;

/** Full of colours that only its profile tells. */
const photo = `<svg xmlns="http://www.w3.org/2000/svg" width="960" height="720">
  <linearGradient id="sky" x2="0" y2="1"><stop stop-color="#08f"/><stop offset="1" stop-color="#f60"/></linearGradient>
  <rect width="960" height="720" fill="url(#sky)"/>
  <circle cx="300" cy="280" r="150" fill="#fd0"/>
  <path d="M0 720 L420 330 L960 720" fill="#0a4"/>
</svg>`;

/**
 * With 4:4:4 the colours keep the full resolution of the picture, where JPEG often stores them at
 * half of it.
 */
const jpeg = { quality: 90, chromaSubsampling: '4:4:4' };

/**
 * The awaits are at the top level, so an importing module runs after the files are made. The photo
 * is converted to the P3 profile and carries it along; read without it, its numbers would mean
 * other colours.
 */
export const userImages = {
  'logo.png': await sharp(Buffer.from(logo)).png().toBuffer(),
  'photo.jpg': await sharp(Buffer.from(photo)).withIccProfile('p3').jpeg(jpeg).toBuffer(),
};

const variableFont = packagedFile(
  '@fontsource-variable/noto-sans-sc/files/noto-sans-sc-latin-wght-normal.woff2',
);
/**
 * The 95 printable characters of ASCII, from 32, the space, to 126, the tilde.
 */
const letters = String.fromCharCode(...Array.from({ length: 95 }, (_, index) => 32 + index));

export const userFonts = {
  'variable.ttf': await subsetFontBuffer(await readFile(variableFont), letters),
};

/** Shows all of them, each in the ways in which a product can have it. */
export function projectOfUserFiles(lvglVersion: string): ProjectDocument {
  // The keys become the ids of the typographies, by which textIn refers to them. Bitmap and Vector
  // differ in nothing but the render mode, so the same text can be compared in both.
  const variants = {
    Bitmap: { fontFile: 'variable.ttf', size: 22 },
    Vector: { fontFile: 'variable.ttf', size: 22, renderMode: 'vector' },
    Lines: { fontFile: 'preset:Montserrat-Medium.ttf', size: 17, renderMode: 'vector' },
    Title: { fontFile: 'preset:NotoSansCJKsc-Regular.otf', size: 28, renderMode: 'vector' },
  } as const;
  return aProject({
    lvglVersion,
    display: { width: 480, height: 320, colorDepth: 32 },
    assets: { fonts: Object.keys(userFonts), images: Object.keys(userImages), videos: [] },
    typographies: Object.entries(variants).map(([id, variant]) => ({
      id,
      variants: [{ language: '', ...variant }],
    })),
    screens: [aScreen({ id: 'files', name: 'files', widgets })],
  });
}

/**
 * Stays within ASCII, as the subset font in Bitmap and Vector has no other letters.
 */
const twoLines = 'Flow and pressure\nof the second pump';

/**
 * The boxes end at 470 and 310, inside the display of 480 by 320. The square logo also gets a box
 * of 90 by 50, and the photo one of 96 by 72, a tenth of its size in the same proportions. The ids
 * w0 to w8 follow the order here.
 */
const widgets: readonly WidgetNode[] = [
  imageOf('logo.png', { x: 10, y: 10, w: 40, h: 40 }),
  imageOf('logo.png', { x: 60, y: 10, w: 84, h: 84 }),
  imageOf('logo.png', { x: 154, y: 10, w: 90, h: 50 }),
  imageOf('photo.jpg', { x: 254, y: 10, w: 110, h: 84 }),
  imageOf('photo.jpg', { x: 374, y: 10, w: 96, h: 72 }),
  textIn('Bitmap', { x: 10, y: 104, w: 225, h: 70 }, twoLines),
  textIn('Vector', { x: 245, y: 104, w: 225, h: 70 }, twoLines),
  textIn('Lines', { x: 10, y: 180, w: 225, h: 50 }, twoLines),
  textIn('Title', { x: 245, y: 180, w: 225, h: 130 }, '\uf00c Heizkörper\n温度 21 °C'),
].map((widget, index) => ({ ...widget, id: `w${index}`, varName: `w${index}` }));

function imageOf(src: string, box: Box): WidgetNode {
  return aWidget('lv_img', { ...box, properties: { src } });
}

/**
 * The font is given as a style of the main part, not as a property of the label.
 */
function textIn(typography: string, box: Box, text: string): WidgetNode {
  const look = styled({ main: { text_font: toTypographyRef(typography) } });
  return aWidget('lv_label', { ...box, ...look, properties: { text } });
}
