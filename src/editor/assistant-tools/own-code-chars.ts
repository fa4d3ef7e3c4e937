import type { GeneratedFile } from '../../bridge/codegen-operations.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { keyEnumName } from '../../model/texts/enum-names.ts';
import type { I18nEntry } from '../../model/texts/i18n-table.ts';
import { collectTextKeyUsage } from '../../model/texts/text-bindings.ts';
import { typographyExtraChars } from '../../model/typographies/extra-chars.ts';

/**
 * Tells of characters that only the user's own code shows. Fonts are made from the design,
 * so the product would show a question mark in their place.
 */
export function describeOwnCodeChars(files: readonly GeneratedFile[], project: ProjectDocument) {
  const { typographies = [] } = project;
  const hasWholeFont = typographies.some(({ variants }) =>
    variants.some(({ vectorFullFont }) => vectorFullFont),
  );
  if (hasWholeFont) return undefined;
  const { i18n, ...design } = project;
  const { entries = [] } = i18n ?? {};
  const usage = collectTextKeyUsage(project);
  const shown = entries.filter(({ key }) => usage.has(key));
  const onlyInCode = entries.filter(({ key }) => !usage.has(key));
  const known = new Set(
    [JSON.stringify([design, shown]), ...typographies.map(typographyExtraChars)].join(),
  );
  const found = files.flatMap(({ relativePath, content }) => {
    if (!/^custom\/.*\.[ch]$/i.test(relativePath)) return [];
    const texts = [...textLiterals(content), ...translationsIn(content, onlyInCode)];
    const chars = new Set(specialChars(texts).filter((char) => !known.has(char)));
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

function textLiterals(code: string): readonly string[] {
  const tokens = code.match(/\/\*[^]*?\*\/|\/\/.*|'(?:\\.|[^'\\\n])*'|"(?:\\.|[^"\\\n])*"/g) ?? [];
  return tokens.filter((token) => token.startsWith('"'));
}

/** The texts that code gets by their keys. */
function translationsIn(code: string, entries: readonly I18nEntry[]): readonly string[] {
  const names = new Set(code.match(/\bKEY_\w+/g));
  return entries
    .filter(({ key }) => names.has(keyEnumName(key)))
    .flatMap(({ values }) => Object.values(values));
}

/** All but ASCII and the icons, which every font has. */
const specialChars = (texts: readonly string[]) => texts.join('').match(/[^\0-\x7f\p{Co}]/gu) ?? [];
