import type { GeneratedFile } from '../../../bridge/codegen-operations.ts';
import type { LvglProfileId } from '../../../model/lvgl/versions.ts';

/**
 * What the simulator and the preview need on a PC, and firmware does not: above all the files of
 * storage media. The drivers for them look the same in all LVGL versions.
 */
export const hostFsFiles: (profileId: LvglProfileId) => readonly GeneratedFile[] = () => files;

const texts = import.meta.glob<string>('./host/*', {
  query: '?raw',
  import: 'default',
  eager: true,
});

const files = Object.entries(texts).map(([path, content]) => ({
  relativePath: path.replace('.', 'simulator'),
  content,
}));
