import type { GeneratedFile } from '../../../bridge/codegen-operations.ts';
import type { LvglProfileId } from '../../../model/lvgl/versions.ts';
import { renderTemplate } from '../templates/template-renderer.ts';
import hostFontsHeader from './ui_host_fonts.h.hbs?raw';

/** Stands in for a font that the product reads at an address. */
export interface HostFont {
  readonly arraySymbol: string;
  /** The macros of the address and of the number of bytes there. */
  readonly dataMacro: string;
  readonly sizeMacro: string;
  readonly size: number;
}

/**
 * What the simulator and the preview need on a PC, and firmware does not: above all the files of
 * storage media. The drivers for them look the same in all LVGL versions.
 */
export const hostFsFiles: (
  profileId: LvglProfileId,
  fonts?: readonly HostFont[],
) => readonly GeneratedFile[] = (_profileId, fonts = []) => [
  ...files,
  {
    relativePath: 'simulator/host/ui_host_fonts.h',
    content: renderTemplate(hostFontsHeader, { fonts }),
  },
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
