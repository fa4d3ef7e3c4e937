import { Packr } from 'msgpackr';

// Records are read by code that the library makes up as it runs, which the page's security policy
// forbids. Plain maps need none of it.
const packr = new Packr({ useRecords: false });

/** Unlike JSON it carries bytes as they are, and a field that is set to undefined stays there. */
export const encodeMessage = (message: unknown) => packr.pack(message) as Uint8Array<ArrayBuffer>;

export const decodeMessage = (bytes: Uint8Array): unknown => packr.unpack(bytes);
