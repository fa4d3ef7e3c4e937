import { toCIdentifier } from '../naming/c-identifier.ts';

/** A C name for each page of one tab view, tile view or menu. */
export function pageIdentifiers(pageNames: readonly string[]): string[] {
  const taken = new Set<string>();
  return pageNames.map((pageName, index) => {
    let identifier = toCIdentifier(pageName);
    while (taken.has(identifier)) identifier += `_${index}`;
    taken.add(identifier);
    return identifier;
  });
}
