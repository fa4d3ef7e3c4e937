import { freeName } from '../../../model/naming/free-name.ts';

/** Makes a key that is still free of any text: "Hello World!" becomes hello_world. */
export function translationKeyName(text: string, existingKeys: ReadonlySet<string>): string {
  const words = text
    .replace(/[^a-z0-9]+/gi, '_')
    .replace(/^_|_$/g, '')
    .toLowerCase();
  return freeName(words || 'key', (key) => existingKeys.has(key));
}
