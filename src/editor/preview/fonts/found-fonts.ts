import { changeFields, each } from '../../../base/change-fields.ts';
import { filterSame } from '../../../base/lists.ts';
import { oncePerRecord } from '../../../base/once-per-record.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { isMissingFontFile } from '../../../model/resources/missing-font-files.ts';
import type { StyleChange, StyleValue } from '../../../model/styles/style-change.ts';
import { isPlainFont } from '../../../model/typographies/font-spec.ts';
import type { Typography } from '../../../model/typographies/typography.ts';
import { findTypography } from '../../../model/typographies/typography-lookup.ts';
import { typographyIdOfRef } from '../../../model/typographies/typography-ref.ts';

// A font whose file is gone can't reach the product: the generated code leaves out what names it.

/** The project without the variants of typographies that lack their font file. */
export const withFoundFonts = oncePerRecord((project: ProjectDocument): ProjectDocument => {
  const variants = (all: Typography['variants']) =>
    filterSame(all, ({ fontFile }) => !isMissingFontFile(fontFile, project));
  return changeFields(project, {
    typographies: each((typography) => changeFields(typography, { variants })),
  });
});

/** Whether the product lacks the font of a style or a span. */
export function isFontLost(font: StyleValue | undefined, project: ProjectDocument): boolean {
  if (isPlainFont(font)) return isMissingFontFile(font, project);
  const { typographies = [] } = withFoundFonts(project);
  return findTypography(typographies, typographyIdOfRef(font) ?? '')?.variants.length === 0;
}

/** Styles without lost fonts. The size beside such a font goes with it. */
export function withoutLostFonts(
  changes: readonly StyleChange[],
  project: ProjectDocument,
): readonly StyleChange[] {
  const lost = changes.filter(
    ({ property, value }) => property === 'text_font' && isFontLost(value, project),
  );
  return filterSame(
    changes,
    ({ property, part, state }) =>
      !['text_font', 'font_size'].includes(property) ||
      !lost.some((font) => font.part === part && font.state === state),
  );
}
