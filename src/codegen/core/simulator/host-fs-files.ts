import type { GeneratedFile } from '../../../bridge/codegen-operations.ts';
import type { LvglProfileId } from '../../../model/lvgl/versions.ts';
import { renderTemplate } from '../templates/template-renderer.ts';
import hostImage from './host-image.c.hbs?raw';
import hostFontsHeader from './ui_host_fonts.h.hbs?raw';
import hostImagesHeader from './ui_host_images.h.hbs?raw';

/** Stands in for a font that the product reads at an address. */
export interface HostFont {
  readonly arraySymbol: string;
  /** The macros of the address and of the number of bytes there. */
  readonly dataMacro: string;
  readonly sizeMacro: string;
  readonly size: number;
}

/** Stands in for the pixels of an image that the product reads at an address. */
export interface HostImage {
  readonly symbol: string;
  /** What the pixels are called in the C file of the image. */
  readonly macro: string;
  readonly hexLines: string;
}

/**
 * What the simulator and the preview need on a PC, and firmware does not: above all the files of
 * storage media. The drivers for them look the same in all LVGL versions.
 */
export const hostFsFiles: (
  profileId: LvglProfileId,
  fonts?: readonly HostFont[],
  images?: readonly HostImage[],
) => readonly GeneratedFile[] = (_profileId, fonts = [], images = []) => [
  ...files,
  {
    relativePath: 'simulator/host/ui_host_fonts.h',
    content: renderTemplate(hostFontsHeader, { fonts }),
  },
  {
    relativePath: 'simulator/host/ui_host_images.h',
    content: renderTemplate(hostImagesHeader, { images }),
  },
  ...images.map((image) => ({
    relativePath: `simulator/host/image/ui_host_img_${image.symbol}.c`,
    content: renderTemplate(hostImage, { ...image }),
  })),
];

const texts = import.meta.glob<string>('./host/*', {
  query: '?raw',
  import: 'default',
  eager: true,
});

const files = Object.entries(texts).map(([path, content]) => ({
  relativePath: path.replace('.', 'simulator'),
  content,
}));
