import { firstNames } from '../../base/first-names.ts';
import { findProjectReferences } from '../../model/events/deleted-references.ts';
import { assignUiIds } from '../../model/object-ids/assign-ui-ids.ts';
import type { UiIdEntry } from '../../model/object-ids/ui-id-table.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { t } from '../i18n/texts.ts';
import type { DesignState } from '../state/design-state.ts';
import { design } from '../state/design-store.ts';
import { readOwnFiles } from '../state/own-files.ts';

const shownPlaces = 20;

/** Warns of own code that names screens and timers which have another name now, or are deleted. */
export async function warnOfGoneScreens(before: DesignState, now: DesignState): Promise<void> {
  const { kzProject, projectFilePath } = now;
  if (!before.kzProject || !kzProject || !projectFilePath) return;
  const gone = goneWords(before.kzProject, kzProject);
  if (gone.size === 0) return;
  const found = new Map<string, Set<string>>();
  const note = (word: string, place: string) => {
    const name = gone.get(word);
    if (name !== undefined) found.set(name, (found.get(name) ?? new Set()).add(place));
  };
  for (const reference of findProjectReferences(kzProject, [...gone.keys()])) {
    note(reference.deletedVarName, `${reference.ownerLabel} (${reference.eventCode})`);
  }
  for (const { relativePath, content } of await readOwnFiles(projectFilePath)) {
    for (const [index, line] of content.split('\n').entries()) {
      for (const [word] of line.matchAll(words)) {
        note(word.replace(/\s/g, ''), `${relativePath}:${index + 1}`);
      }
    }
  }
  for (const [name, lines] of found) {
    const places = firstNames([...lines], shownPlaces);
    design.addLog(t('logs.renamedInCode', { name, places }), 'warn');
  }
}

/** A screen may be asked for by its name in quotes, and a timer is a member of `timers`. */
const words =
  /(?<=(?:kz54_load_screen|ui_get_screen_by_name)\s*\(\s*)"\w+"|\btimers\s*\.\s*\w+|\w+/g;

/** What C no longer knows, each with the name that the design had for it. */
function goneWords(before: ProjectDocument, now: ProjectDocument): ReadonlyMap<string, string> {
  const present = new Set(now.screens.map(({ name }) => name));
  const gone = new Map<string, string>();
  for (const { name } of before.screens) {
    if (present.has(name)) continue;
    const ofScreen = [`${name}_t`, `${name}_get`, `ui_app_${name}`, `ui_ensure_${name}`];
    for (const word of [...ofScreen, `"${name}"`]) gone.set(word, name);
  }
  for (const entry of assignUiIds(before).entries) {
    const isOnGoneScreen = 'screenName' in entry && !present.has(entry.screenName);
    const name = isOnGoneScreen ? entry.screenName : timerName(entry);
    if (name !== undefined) for (const word of wordsOf(entry)) gone.set(word, name);
  }
  for (const word of assignUiIds(now).entries.flatMap(wordsOf)) gone.delete(word);
  return gone;
}

const timerName = (entry: UiIdEntry) =>
  entry.kind === 'screen-timer' || entry.kind === 'global-timer' ? entry.varName : undefined;

const wordsOf = (entry: UiIdEntry) =>
  entry.kind === 'screen-timer' ? [entry.name, `timers.${entry.timerField}`] : [entry.name];
