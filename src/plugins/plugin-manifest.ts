import { isRecord } from '../base/is-record.ts';

/** What a plug-in says of itself. */
export interface PluginManifest {
  readonly id: string;
  readonly name: string;
  /** Dotted numbers, with a suffix such as "-beta" when it is not final. */
  readonly version: string;
  /** The host interface that it was written for. */
  readonly hostApi: number;
  /** The module, beside the manifest. */
  readonly main: string;
  /** What it can do, in words that the application knows. */
  readonly features: readonly string[];
}

export const manifestFileName = 'manifest.json';

/** Throws what is wrong with it. */
export function parsePluginManifest(text: string): PluginManifest {
  const { id, name, version, hostApi, main, features } = parseRecord(text);
  if (typeof id !== 'string' || !/^[a-z][a-z0-9-]{1,39}$/.test(id)) {
    throw new Error('id is missing or invalid');
  }
  if (typeof version !== 'string' || !version) throw new Error('version is missing');
  if (!Number.isInteger(hostApi)) throw new Error('hostApi is missing');
  if (typeof main !== 'string' || !/^[\w.-]+\.m?js$/.test(main)) {
    throw new Error('main is missing or invalid');
  }
  const list: readonly unknown[] = Array.isArray(features) ? features : [];
  if (!list.every((feature) => typeof feature === 'string')) {
    throw new Error('features must be strings');
  }
  return {
    id,
    name: typeof name === 'string' && name ? name : id,
    version,
    hostApi: Number(hostApi),
    main,
    features: list,
  };
}

function parseRecord(text: string): Readonly<Record<string, unknown>> {
  let manifest: unknown;
  try {
    manifest = JSON.parse(text);
  } catch (error) {
    throw new Error(`${manifestFileName} is not valid JSON: ${(error as Error).message}`);
  }
  if (!isRecord(manifest)) throw new Error(`${manifestFileName} is not an object`);
  return manifest;
}

/** Positive when the first one is newer. */
export function comparePluginVersions(a: string, b: string): number {
  const [first, second] = [splitVersion(a), splitVersion(b)];
  const length = Math.max(first.numbers.length, second.numbers.length);
  for (let i = 0; i < length; i++) {
    const difference = (first.numbers[i] ?? 0) - (second.numbers[i] ?? 0);
    if (difference !== 0) return difference;
  }
  if (first.suffix === second.suffix) return 0;
  // "1.0-beta" comes before "1.0".
  if (!first.suffix || !second.suffix) return first.suffix ? -1 : 1;
  return first.suffix < second.suffix ? -1 : 1;
}

function splitVersion(version: string) {
  const [numbers = '', ...suffix] = version.split('-');
  return {
    numbers: numbers.split('.').map((piece) => (/^\d+$/.test(piece) ? Number(piece) : 0)),
    suffix: suffix.join('-'),
  };
}
