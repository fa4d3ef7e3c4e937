import { firstNames } from '../../base/first-names.ts';
import { groupBy } from '../../base/lists.ts';
import { listDesignDocuments } from '../../model/components/component-documents.ts';
import { componentStructType } from '../../model/components/component-names.ts';
import {
  type LostNameReference,
  timerEventCode,
  withoutRepeats,
} from '../../model/events/deleted-references.ts';
import { listHandlers } from '../../model/events/handlers.ts';
import { fontAliasName } from '../../model/macros/alias-names.ts';
import { assignUiIds } from '../../model/object-ids/assign-ui-ids.ts';
import { nameTimerHandles } from '../../model/object-ids/timer-handles.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { keyEnumName, langEnumName } from '../../model/texts/enum-names.ts';
import { assignTypographyMacroNames } from '../../model/typographies/typography-macro-names.ts';
import { collectTreeVarNames } from '../../model/widgets/widget-tree.ts';
import type { DesignState } from './design-state.ts';
import { namesInCode, readOwnFiles } from './own-files.ts';

// C has names for the parts of a design, and the user's own code, in events and in files, goes by them.
// Here the names before an edit are compared with those after it, and own code is searched for the lost ones.

/** What has another name now, or is deleted. */
export interface GoneName {
  readonly name: string;
  /** Where the user's own code still says it, in words. */
  readonly places: string;
}

/** What own code still calls by a name that an edit has taken from it, each once. */
export async function findGoneNames(
  before: DesignState,
  now: DesignState,
): Promise<readonly GoneName[]> {
  const references = await findGoneReferences(before, now);
  return [...groupBy(references, ({ deletedVarName }) => deletedVarName)].map(([name, found]) => ({
    name,
    places: firstNames(found.map(placeOf), shownPlaces),
  }));
}

const shownPlaces = 20;

/** A line as compilers write it. */
function placeOf({ ownerLabel, eventCode }: LostNameReference): string {
  return /^\d+$/.test(eventCode) ? `${ownerLabel}:${eventCode}` : `${ownerLabel} (${eventCode})`;
}

/** Each of these places on its own. */
export async function findGoneReferences(
  { kzProject: before }: DesignState,
  { kzProject: now, projectFilePath }: DesignState,
): Promise<readonly LostNameReference[]> {
  if (!before || !now || hasSameNames(before, now)) return [];
  const present = cNamesOf(now, now);
  const gone = new Map([...cNamesOf(before, now)].filter(([word]) => !present.has(word)));
  if (gone.size === 0) return [];
  const code = [...codeInDesign(now), ...(await codeInFiles(projectFilePath))];
  const references = code.flatMap(({ text, documentId = '', ...place }) =>
    namesInCode(text).flatMap((word) => {
      // "scr->ok" means a widget of the same document, else one of a screen, else one of a component.
      const meanings = [documentId + word, word, inComponent + word];
      const meant = meanings.find((name) => present.has(name) || gone.has(name)) ?? '';
      const deletedVarName = gone.get(meant);
      return deletedVarName === undefined ? [] : { deletedVarName, ...place };
    }),
  );
  return withoutRepeats(references);
}

const inComponent = 'component';

/** Moving or colouring a widget keeps the table of IDs, which has a part in all other names. */
function hasSameNames(a: ProjectDocument, b: ProjectDocument): boolean {
  return (
    a === b ||
    (assignUiIds(a) === assignUiIds(b) && a.i18n === b.i18n && a.typographies === b.typographies)
  );
}

/**
 * What own code can say, as `namesInCode` has it, each with the name that the user knows. What belongs
 * to a screen that is gone `now` goes by the name of that screen.
 */
function cNamesOf(project: ProjectDocument, now: ProjectDocument): ReadonlyMap<string, string> {
  const { screens, components = [], timers, i18n, macros = [], typographies = [] } = project;
  const names = new Map<string, string>();
  const add = (name: string, ...words: readonly string[]) => {
    for (const word of words) names.set(word, name);
  };
  const screenNames = new Set(now.screens.map(({ name }) => name));
  const onScreen = (screen: string, name: string) => (screenNames.has(screen) ? name : screen);

  for (const { name } of screens) {
    add(name, `${name}_t`, `${name}_get`, `ui_app_${name}`, `ui_ensure_${name}`);
    add(name, `kz54_load_screen("${name}`, `ui_get_screen_by_name("${name}`);
    add(name, `ui_manager.${name}`, `${name}.obj`, `${name}.timers`);
  }
  for (const { id, name: owner, widgets, isComponent } of listDesignDocuments(project)) {
    for (const name of collectTreeVarNames(widgets)) {
      add(name, `${id}->${name}`, `${isComponent ? inComponent : ''}->${name}`);
      if (!isComponent) add(onScreen(owner, name), `${owner}.${name}`);
    }
  }
  for (const entry of assignUiIds(project).entries) {
    // A trigger is known by its ID only.
    const part = 'varName' in entry && !('triggerId' in entry) ? entry.varName : entry.name;
    const name = 'screenName' in entry ? onScreen(entry.screenName, part) : part;
    add(name, entry.name);
    if (entry.kind === 'screen-timer') add(name, `timers.${entry.timerField}`);
  }
  for (const { timer, handleName } of nameTimerHandles('ui', timers)) {
    add(timer.varName, `${handleName}_start`, `${handleName}_stop`);
  }
  for (const component of components) add(component.name, componentStructType(component));
  for (const { code } of i18n?.languages ?? []) add(langEnumName(code), langEnumName(code));
  for (const { key } of i18n?.entries ?? []) add(key, keyEnumName(key));
  for (const { name } of macros) add(name, name);
  for (const [id, name] of assignTypographyMacroNames(typographies)) {
    add(id, name, fontAliasName(name));
  }
  return names;
}

/** C code that the user has written, and where. */
interface OwnCode extends Omit<LostNameReference, 'deletedVarName'> {
  readonly text: string;
  /** The screen or component whose event or timer runs it. */
  readonly documentId?: string;
}

function codeInDesign(project: ProjectDocument): readonly OwnCode[] {
  return listHandlers(project).flatMap(
    ({ documentId, documentName, widget, event, timer, actions }) => {
      const ofTimer = timer && [documentName, timer.varName].filter(Boolean).join(' › ');
      const place = {
        documentId,
        ownerLabel: widget?.varName ?? ofTimer ?? documentName,
        eventCode: event?.code ?? timerEventCode,
      };
      return actions.flatMap((action) =>
        action.type === 'custom-code' ? { ...place, text: action.customCode ?? '' } : [],
      );
    },
  );
}

async function codeInFiles(projectFilePath: string | null): Promise<readonly OwnCode[]> {
  const files = projectFilePath ? await readOwnFiles(projectFilePath) : [];
  return files.flatMap(({ relativePath, content }) =>
    content
      .split('\n')
      .map((text, index) => ({ text, ownerLabel: relativePath, eventCode: String(index + 1) })),
  );
}
