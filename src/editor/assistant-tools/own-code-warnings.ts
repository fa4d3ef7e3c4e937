import { isRecord } from '../../base/is-record.ts';
import { groupBy } from '../../base/lists.ts';
import { listDesignDocuments } from '../../model/components/component-documents.ts';
import { collectTreeVarNames } from '../../model/widgets/widget-tree.ts';
import type { DesignState } from '../state/design-state.ts';
import { placesOfFormerName } from '../state/former-name.ts';
import { findGoneNames, type GoneName } from '../state/gone-names.ts';

/** Adds to a tool's answer which names the edit has taken from the user's own code. */
export async function withOwnCodeWarnings(
  answer: unknown,
  before: DesignState,
  now: DesignState,
): Promise<unknown> {
  const gone = [...findInEvents(before, now), ...(await findGoneNames(before, now))];
  if (gone.length === 0 || !isRecord(answer)) return answer;
  const warnings = Array.isArray(answer.warnings) ? answer.warnings : [];
  const ofOwnCode = [...groupBy(gone, ({ name }) => name)].map(([name, found]) => {
    const places = found.map((each) => each.places).join(', ');
    return `The user's own code still says ${name}, which is gone. Change it here: ${places}.`;
  });
  return { ...answer, warnings: [...warnings, ...ofOwnCode] };
}

/** Events and timers that still call widgets by names which these have lost. */
function findInEvents(before: DesignState, now: DesignState): readonly GoneName[] {
  return lostNames(before, now).flatMap((name) => {
    const places = placesOfFormerName(now, name);
    return places ? { name, places } : [];
  });
}

/** A screen that is deleted is missed itself, by the code that reaches for its widgets. */
function lostNames({ kzProject: before }: DesignState, { kzProject: now }: DesignState) {
  if (!before || !now || before === now) return [];
  const treesNow = new Map(listDesignDocuments(now).map(({ id, widgets }) => [id, widgets]));
  const lost = listDesignDocuments(before).flatMap(({ id, widgets }) => {
    const tree = treesNow.get(id);
    if (!tree || tree === widgets) return [];
    const present = collectTreeVarNames(tree);
    return [...collectTreeVarNames(widgets)].filter((name) => !present.has(name));
  });
  return [...new Set(lost)];
}
