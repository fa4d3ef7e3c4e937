import type { UiIdEntry } from '../../../model/object-ids/ui-id-table.ts';
import { definableUiIds } from '../../../model/object-ids/ui-ids-of-build.ts';
import type { BuildContext } from '../build-context.ts';
import { coreFile } from '../templates/generated-files.ts';
import type { FileMaker } from '../lvgl-target.ts';

/** The numbers by which the event hook tells objects apart. */
export const uiIdsFile: FileMaker = (build) => [
  coreFile('generated/ui_ids.h', 'uiIdsH', buildUiIdsContext(build), build),
];

export function buildUiIdsContext({ ids, project }: BuildContext) {
  const entries = definableUiIds(ids);
  const nameWidth = entries.reduce((width, { name }) => Math.max(width, name.length), 0) + 2;
  const defineLines = (isWanted: (entry: UiIdEntry) => boolean) =>
    entries.filter(isWanted).map(({ name, hex }) => `#define ${name.padEnd(nameWidth)}${hex}`);
  return {
    guard: 'UI_IDS_H',
    globalLines: defineLines(({ kind }) => kind === 'global'),
    screenLines: defineLines(({ kind }) => kind === 'screen'),
    globalTimerLines: defineLines(({ kind }) => kind === 'global-timer'),
    groups: project.screens
      .map(({ name }) => ({
        screenName: name,
        lines: defineLines(
          (entry) => entry.kind !== 'screen' && 'screenName' in entry && entry.screenName === name,
        ),
      }))
      .filter(({ lines }) => lines.length > 0),
  };
}
