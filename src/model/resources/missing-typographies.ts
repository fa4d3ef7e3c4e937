/*
 * Lists typography ids that can't be resolved in the project. It runs the font walkers over
 * widgets and event handlers with a mapper that only records, then reduces the recorded references
 * to typography ids and keeps those that the lookup doesn't find.
 */
import { listDesignDocuments } from '../components/component-documents.ts';
import { listHandlers } from '../events/handlers.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import { withDefaultTypography } from '../typographies/default-typography.ts';
import { findTypography } from '../typographies/typography-lookup.ts';
import { typographyIdOfRef } from '../typographies/typography-ref.ts';
import { walkWidgets } from '../widgets/widget-tree.ts';
import { mapActionFonts, rewriteFontRefs } from './font-refs.ts';
import { refsMet } from './ref-mapper.ts';

/** The ids of typographies that the design names and the project doesn't have. */
export function missingTypographies(project: ProjectDocument): readonly string[] {
  // The results of the walkers are discarded: the recording mapper answers undefined, which leaves
  // every reference as it is.
  const refs = refsMet((mapper) => {
    for (const { widgets } of listDesignDocuments(project)) {
      for (const widget of walkWidgets(widgets)) rewriteFontRefs(widget, mapper);
    }
    for (const { actions } of listHandlers(project)) actions.forEach(mapActionFonts(mapper));
  });
  // The default typography is added before the lookup, so a reference to it isn't reported when
  // the project's own list lacks it.
  const typographies = withDefaultTypography(project.typographies);
  return [...refs]
    .flatMap((ref) => typographyIdOfRef(ref) ?? [])
    .filter((id) => !findTypography(typographies, id));
}
