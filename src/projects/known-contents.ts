import { createHash } from 'node:crypto';
import { readTextIfThere } from '../platform/files/read-text-if-there.ts';
import { sameFileKey } from '../platform/files/same-file.ts';

/**
 * What files held when this host last read or wrote them. Times would not do: version control sets
 * them anew without a change, and a copy from elsewhere may be older than what it replaces.
 */
export class KnownContents {
  readonly #digests = new Map<string, string>();

  remember(path: string, text: string): void {
    this.rememberDigest(path, digestOf(text));
  }

  rememberDigest(path: string, digest: string): void {
    this.#digests.set(sameFileKey(path), digest);
  }

  forget(path: string): void {
    this.#digests.delete(sameFileKey(path));
  }

  /** None for a file that this host knows nothing of. */
  findDigest(path: string): string | undefined {
    return this.#digests.get(sameFileKey(path));
  }

  /** Whether the file still holds what is known of it. One that is not there holds nothing. */
  async isAsKnown(path: string): Promise<boolean> {
    const digest = this.findDigest(path);
    if (digest === undefined) return false;
    const text = await readTextIfThere(path);
    return text !== undefined && digest === digestOf(text);
  }
}

/** Version control may change the line ends, which is no other project. */
const digestOf = (text: string): string =>
  createHash('sha256').update(text.replaceAll('\r\n', '\n')).digest('base64');
