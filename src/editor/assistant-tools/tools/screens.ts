/*
 * Lets an assistant create, change, delete and activate the screens of a project through a draft.
 * Each handler finds its screen, checks the arguments before it touches the draft, and then reads
 * the draft's state again, because a state taken earlier does not show the edit. The answers share
 * one description of a screen, with unset values filled in. Deleting and switching also clear the
 * undo history, so these two tell how many steps were lost and must keep the earlier state for
 * that.
 */
import type { ArgsOf } from '../../../assistant/catalogue/catalogue.ts';
import { findAppliedTheme, hexColorPattern } from '../../../design-kit/applied-theme.ts';
import { requireScreen } from '../../../design-kit/checks/require-screen.ts';
import { parseComponentScreenId } from '../../../model/components/component-documents.ts';
import {
  componentSymbolPrefix,
  hasReservedComponentPrefix,
} from '../../../model/components/component-names.ts';
import { type Handler, listJumpsTo } from '../../../model/events/handlers.ts';
import { screenDirKey } from '../../../model/naming/screen-dir.ts';
import type { Screen } from '../../../model/project/screen.ts';
import { isValidVarName } from '../../../model/widgets/widget-names.ts';
import { countWidgets, walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { DesignState } from '../../state/design-state.ts';
import { requireChange } from '../check-arguments.ts';
import { listScreens, requireProject } from '../finding.ts';
import { requireNameForCode } from '../names-for-code.ts';
import { invalidArgument, toolFailure } from '../tool-failure.ts';
import type { EditHandler } from '../tool-handlers.ts';
import { tellDiscardedSteps } from '../undo-steps.ts';

export const screenCreate: EditHandler<'screen_create'> = (draft, args) => {
  // The list from before the edit serves twice: the wanted name is checked against it, and the new
  // screen is later found by comparison with it.
  const before = listScreens(draft.getState());
  const name = args.name === undefined ? undefined : checkScreenName(before, args.name);
  // Built before addScreen, so an invalid name or colour is refused while the draft is still
  // unchanged.
  const patch = { ...(name && { name }), ...checkBackground(args) };
  draft.design.addScreen();
  // The new screen is recognised as the one whose id was not there before, without relying on its
  // position or its default name.
  const screen = listScreens(draft.getState()).find(
    ({ id }) => !before.some((other) => other.id === id),
  );
  if (!screen) throw toolFailure('internal', 'The new screen was not created.');
  draft.design.updateScreen(screen.id, patch);
  // This check looks at the state as it is with the new name, so it has to follow updateScreen. A
  // default name is not checked.
  if (name) requireNameForCode(draft.getState(), { screenName: name });
  const state = draft.getState();
  const created = describeScreen(state, screen.id);
  const theme = findAppliedTheme(requireProject(state), state.activeScreenId);
  // The hint is given only if the project has a theme and the screen is fully transparent. An
  // unset opacity is described as 255 and so counts as visible.
  if (!theme || created.backgroundOpacity > 0) return created;
  const { background } = theme.colors;
  return {
    ...created,
    next: `The new screen is transparent. Give it the background of the theme: screen_update with background "${background}".`,
  };
};

/**
 * The reference may be given in any form requireScreen accepts; from there on the screen's own id
 * is used, which stays valid when the name changes.
 */
export const screenUpdate: EditHandler<'screen_update'> = (draft, { id: ref, ...changes }) => {
  const screens = listScreens(draft.getState());
  const screen = requireScreen(screens, ref);
  requireChange(changes, 'name, background, backgroundOpacity');
  const background = checkBackground(changes);
  // The screen's own id is passed along, so a new spelling such as "Main" to "main" does not
  // collide with the screen itself.
  const name =
    changes.name === undefined ? screen.name : checkScreenName(screens, changes.name, screen.id);
  // A new screen name can change the names of widgets as well, so the old ones are noted before
  // the update.
  const namesBefore = varNames(screen);
  // An unchanged name is not sent, which keeps a mere colour change from being treated as a
  // rename.
  draft.design.updateScreen(screen.id, { ...background, ...(name !== screen.name && { name }) });
  if (name !== screen.name) requireNameForCode(draft.getState(), { screenName: name });
  const after = requireScreen(listScreens(draft.getState()), screen.id);
  // Names are compared by position in the tree walk. That works because this edit neither adds,
  // removes nor moves widgets.
  const renamedWidgets = varNames(after).filter((each, i) => each !== namesBefore[i]).length;
  return {
    ...describeScreen(draft.getState(), screen.id),
    ...(renamedWidgets > 0 && { renamedWidgets }),
  };
};

const varNames = ({ widgets }: Screen) => [...walkWidgets(widgets)].map(({ varName }) => varName);

export const screenDelete: EditHandler<'screen_delete'> = (draft, { id: ref, force }) => {
  const before = draft.getState();
  const screens = listScreens(before);
  const { id, name, widgets: tree } = requireScreen(screens, ref);
  const widgets = countWidgets(tree);
  // Refused even with force, which only overrides the check for widgets below.
  if (screens.length === 1) {
    throw toolFailure(
      'precondition-failed',
      'The only screen of the project cannot be deleted.',
      'Create another screen first.',
    );
  }
  if (widgets > 0 && !force) {
    throw toolFailure(
      'precondition-failed',
      `Screen "${name}" still has ${widgets} widget(s); deleting it cannot be undone.`,
      'Check it with widget_tree (after screen_set_active) and call again with force=true only if the user asked for the deletion.',
      { widgets },
    );
  }
  // Collected from the earlier state, while the screen still exists. The jumps are not removed
  // with it, so they come back as a warning.
  const jumps = listJumpsTo(requireProject(before), id).map(jumpLabel);
  draft.design.deleteScreen(id);
  const { activeScreenId } = draft.getState();
  // Deleting can make another screen the active one, so it is looked up in the new state. The name
  // is empty if no screen has that id.
  const active = listScreens(draft.getState()).find((screen) => screen.id === activeScreenId);
  return {
    deleted: { id, name, widgets },
    active: { id: activeScreenId, name: active?.name ?? '' },
    discardedUndoSteps: tellDiscardedSteps(draft, before, 'screen'),
    undoHistoryCleared: true,
    ...(jumps.length > 0 && {
      warnings: [
        `${jumps.length} screen-jump action(s) still target "${name}": ${shortList(jumps)}. Remove or change them with widget_set_events.`,
      ],
    }),
  };
};

/**
 * Ten entries are shown in full; of twelve, the first ten are followed by "...".
 */
const shortList = (entries: readonly string[]) =>
  [...entries.slice(0, 10), ...(entries.length > 10 ? ['...'] : [])].join(', ');

/**
 * Names the owner of a jump and where it sits, as in "btn_ok (screen Home)". A timer is marked as
 * such, and if either half is missing the other stands alone.
 */
function jumpLabel({ documentId, documentName, widget, timer }: Handler): string {
  const kind = parseComponentScreenId(documentId) === undefined ? 'screen' : 'component';
  const document = documentName && `${kind} ${documentName}`;
  const owner = widget?.varName ?? (timer && `timer ${timer.varName}`);
  return owner && document ? `${owner} (${document})` : (owner ?? document);
}

export const screenSetActive: EditHandler<'screen_set_active'> = (draft, { id: ref }) => {
  const before = draft.getState();
  const { id } = requireScreen(listScreens(before), ref);
  // Switching clears the undo history, so a screen that is already active is answered without a
  // switch, and the history survives.
  if (id === before.activeScreenId) return { ...describeScreen(before, id), changed: false };
  draft.design.switchScreen(id);
  return {
    ...describeScreen(draft.getState(), id),
    changed: true,
    undoHistoryCleared: true,
    discardedUndoSteps: tellDiscardedSteps(draft, before, 'screen'),
  };
};

/**
 * Gives unset values their effective defaults, white and 255. The index counts from 0.
 */
function describeScreen(state: DesignState, screenId: string) {
  const screens = listScreens(state);
  const { id, name, background, backgroundOpacity, widgets } = requireScreen(screens, screenId);
  return {
    id,
    name,
    index: screens.findIndex((screen) => screen.id === id),
    active: id === state.activeScreenId,
    background: background ?? '#FFFFFF',
    backgroundOpacity: backgroundOpacity ?? 255,
    widgetCount: countWidgets(widgets),
  };
}

/** Its files are named after it, and no file system takes more than 255 characters. */
const longestScreenName = 200;

/**
 * Returns the trimmed name, which callers must use in place of the wanted one. The checks run from
 * the form of the name to its relation with other screens. On creation there is no ownId, and so
 * every existing screen is compared.
 */
function checkScreenName(screens: readonly Screen[], wanted: string, ownId?: string): string {
  const name = wanted.trim();
  if (!isValidVarName(name)) {
    throw invalidArgument(
      `"${name}" is not a valid screen name.`,
      'Start with a letter, then letters, digits or underscores; at least 3 characters.',
    );
  }
  if (name.length > longestScreenName) {
    throw invalidArgument(
      `A screen name of ${name.length} characters is too long.`,
      `Use at most ${longestScreenName}.`,
    );
  }
  if (hasReservedComponentPrefix(name)) {
    throw invalidArgument(
      `Screen name "${name}" starts with ${componentSymbolPrefix}, which is reserved for custom component symbols.`,
      `Pick a name that does not start with ${componentSymbolPrefix}.`,
    );
  }
  // Compares folder names, not screen names: "Main_Page" and "mainpage" differ as names but would
  // share one folder.
  const other = screens.find(
    (screen) => screen.id !== ownId && screenDirKey(screen.name) === screenDirKey(name),
  );
  if (!other) return name;
  throw invalidArgument(
    `Screen name "${name}" collides with the existing screen "${other.name}".`,
    'Names are compared ignoring case and underscores because the generated folder name drops underscores.',
  );
}

/** A screen that gets a colour is to show it. */
function checkBackground({
  background,
  backgroundOpacity = background === undefined ? undefined : 255,
}: Pick<ArgsOf<'screen_update'>, 'background' | 'backgroundOpacity'>): Partial<Screen> {
  if (background !== undefined && !hexColorPattern.test(background)) {
    throw invalidArgument(
      `Invalid background ${JSON.stringify(background)}.`,
      'Use a color like #RRGGBB.',
    );
  }
  // A colour alone also sets the opacity to 255; an opacity given with it wins. An opacity alone
  // leaves the colour as it is. The comparison with undefined lets an opacity of 0 through, which
  // a plain truth test would drop.
  return {
    ...(background && { background: background.toUpperCase() }),
    ...(backgroundOpacity !== undefined && { backgroundOpacity }),
  };
}
