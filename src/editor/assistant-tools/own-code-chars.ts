import type { GeneratedFile } from '../../bridge/codegen-operations.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { typographyExtraChars } from '../../model/typographies/extra-chars.ts';

/**
 * Tells of characters that only texts in the user's own code have. Fonts are made from the design,
 * so the product would show a question mark in their place.
 */
export function describeOwnCodeChars(files: readonly GeneratedFile[], project: ProjectDocument) {
  const { typographies = [] } = project;
  const hasWholeFont = typographies.some(({ variants }) =>
    variants.some(({ vectorFullFont }) => vectorFullFont),
  );
  if (hasWholeFont) return undefined;
  const known = new Set(
    [JSON.stringify(project), ...typographies.map(typographyExtraChars)].join(),
  );
  const found = files.flatMap(({ relativePath, content }) => {
    if (!/^custom\/.*\.[ch]$/i.test(relativePath)) return [];
    const chars = new Set(charsOfTexts(content).filter((char) => !known.has(char)));
    return chars.size > 0 ? [{ relativePath, chars }] : [];
  });
  if (found.length === 0) return undefined;
  const places = found.map(
    ({ relativePath, chars }) => `${relativePath} (${[...chars].slice(0, listedChars).join(' ')})`,
  );
  return {
    kind: 'missing-chars',
    message: `Texts in your own code have characters that the fonts of the product lack: ${places.join(', ')}. Fonts hold ASCII, the LVGL icons and what the design shows. Name the characters in wildcardChars of each typography that is to show them, with typography_set, and build again.`,
  };
}

const listedChars = 40;

/** What the text literals of C code hold beside ASCII and the icons, which every font has. */
function charsOfTexts(code: string): readonly string[] {
  const tokens = code.match(/\/\*[^]*?\*\/|\/\/.*|'(?:\\.|[^'\\\n])*'|"(?:\\.|[^"\\\n])*"/g) ?? [];
  const texts = tokens.filter((token) => token.startsWith('"'));
  return texts.join('').match(/[^\0-\x7f\p{Co}]/gu) ?? [];
}
