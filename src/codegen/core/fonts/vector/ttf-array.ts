import { hexByteLines } from '../../../../resources/images/encode/hex-byte-lines.ts';
import { renderTemplate } from '../../templates/template-renderer.ts';
import hostTtfArray from './host-ttf-array.c.hbs?raw';
import ttfArray from './ttf-array.c.hbs?raw';

const bytesPerLine = 16;

/** The C file of a font for the product. The placement holds unless the project sets another. */
export function buildTtfArraySource(name: string, bytes: Uint8Array, placement?: string): string {
  const context = {
    name,
    placement,
    byteLines: hexByteLines(bytes, bytesPerLine),
    size: bytes.length,
  };
  return renderTemplate(ttfArray, context);
}

/** The C file of a font that the product reads at an address. */
export function buildHostTtfArraySource(name: string, bytes: Uint8Array): string {
  return renderTemplate(hostTtfArray, { name, byteLines: hexByteLines(bytes, bytesPerLine) });
}
