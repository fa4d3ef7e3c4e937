import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { DesignState } from '../state/design-state.ts';

/** A preview is handed the widget that it draws, and reads the rest here. */
const shownFields = ['lvglVersion', 'display', 'typographies', 'i18n', 'settings'] as const;

// Each preview asks after each edit: most of the time the answer has to be at hand.
let latest: ProjectDocument | null = null;
let shown: ProjectDocument | null = null;

/** The open project. It stays the same while only such things change that no preview shows. */
export function shownProject({ kzProject }: DesignState): ProjectDocument | null {
  if (kzProject !== latest) {
    latest = kzProject;
    const hasOtherFonts = shown?.assets.fonts !== kzProject?.assets.fonts;
    if (hasOtherFonts || shownFields.some((field) => shown?.[field] !== kzProject?.[field])) {
      shown = kzProject;
    }
  }
  return shown;
}
