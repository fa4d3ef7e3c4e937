import { Packr } from 'msgpackr';

// Records are read by code that the library makes up as it runs, which the page's security policy
// forbids. Plain maps need none of it.
const packr = new Packr({ useRecords: false });
const mapPackr = new Packr({ useRecords: false, mapsAsObjects: false });

/** Unlike JSON it carries bytes as they are, and a field that is set to undefined stays there. */
export const encodeMessage = (message: unknown) => packr.pack(message) as Uint8Array<ArrayBuffer>;

export function decodeMessage(bytes: Uint8Array): unknown {
  // The library reads such a key under another name, and what it holds would be lost.
  return holdsProtoKey(bytes) ? withRecords(mapPackr.unpack(bytes)) : packr.unpack(bytes);
}

const protoKey = encodeMessage('__proto__');

function holdsProtoKey(bytes: Uint8Array): boolean {
  const [first = 0] = protoKey;
  let at = bytes.indexOf(first);
  while (at >= 0 && !protoKey.every((byte, index) => bytes[at + index] === byte)) {
    at = bytes.indexOf(first, at + 1);
  }
  return at >= 0;
}

function withRecords(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(withRecords);
  if (!(value instanceof Map)) return value;
  return Object.fromEntries([...value].map(([key, field]) => [key, withRecords(field)]));
}
