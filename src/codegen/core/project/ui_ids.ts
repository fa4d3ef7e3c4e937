/*
 * Writes the header that defines a number for each object that can have one. The entries are
 * grouped by scope, and each group becomes a block of aligned #define lines.
 */
import { groupBy } from '../../../base/lists.ts';
import type { UiIdEntry } from '../../../model/object-ids/ui-id-table.ts';
import { definableUiIds } from '../../../model/object-ids/ui-ids-of-build.ts';
import type { BuildContext } from '../build-context.ts';
import type { FileMaker } from '../lvgl-target.ts';
import { coreFile } from '../templates/generated-files.ts';

/** The numbers by which the event hook tells objects apart. */
export const uiIdsFile: FileMaker = (build) => [
  coreFile('generated/ui_ids.h', 'uiIdsH', buildUiIdsContext(build), build),
];

function buildUiIdsContext({ ids, project }: BuildContext) {
  const entries = definableUiIds(ids);
  // The longest name plus two spaces: if it has 10 characters, all numbers start 12 after the
  // names do. The 0 covers a project without entries.
  const nameWidth = entries.reduce((width, { name }) => Math.max(width, name.length), 0) + 2;
  const lines = groupBy(entries, scopeOf);
  const defineLines = (scope: string) =>
    lines.get(scope)?.map(({ name, hex }) => `#define ${name.padEnd(nameWidth)}${hex}`) ?? [];
  // Screens keep the project's order, and one without entries gets no group.
  return {
    guard: 'UI_IDS_H',
    globalLines: defineLines('global'),
    screenLines: defineLines('screen'),
    globalTimerLines: defineLines('global-timer'),
    groups: project.screens
      .map(({ name }) => ({ screenName: name, lines: defineLines(`on ${name}`) }))
      .filter((group) => group.lines.length > 0),
  };
}

/** The IDs of a screen's objects stand together, and so do those of each other kind. */
function scopeOf(entry: UiIdEntry): string {
  // The entry of a screen itself stays under its kind, even if it carries a screenName.
  return entry.kind !== 'screen' && 'screenName' in entry ? `on ${entry.screenName}` : entry.kind;
}
