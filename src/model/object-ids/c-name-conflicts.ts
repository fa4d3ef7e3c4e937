/*
 * Finds names that C or the file system would not accept in the generated code, each with the
 * objects that bear it. The project is first turned into lists of names with owners, one list for
 * each struct, since members need to differ only within their own struct. The lists are then
 * checked for invalid names, macro names and duplicates, while screen and component names get
 * further checks of their own.
 */
import { groupBy } from '../../base/lists.ts';
import { oncePerRecord } from '../../base/once-per-record.ts';
import type { ComponentDef } from '../components/component-def.ts';
import { isComponentInstance } from '../components/component-instances.ts';
import { componentSymbol } from '../components/component-names.ts';
import type { MacroDef } from '../macros/macro-def.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import { walkWidgets } from '../widgets/widget-tree.ts';
import { isCName, isTakenByHeaders } from './c-name.ts';
import { structMembers } from './struct-members.ts';
import type { IdConflict, NamedObject, ScreenIds } from './ui-id-table.ts';

/** A name in the generated code, with the object that it is there for. */
interface CName {
  readonly name: string;
  readonly owner: NamedObject;
}

/** What the compiler or the file system would refuse, whatever the IDs are called. */
export function findCNameConflicts(
  project: ProjectDocument,
  screenIds: readonly ScreenIds[],
): IdConflict[] {
  const { components = [], macros, lvglVersion } = project;
  const screenNames = screenIds.flatMap(({ screen, own }) => named(own, [screen.name]));
  // Widgets and timers of a screen are separate lists, so a widget and a timer that are both
  // called blink don't clash here.
  const structs = [
    // All screens stand in one struct, after this member.
    [...named({ kind: 'global' }, ['auto_del']), ...screenNames],
    ...screenIds.map((ids) => screenMembers(ids, lvglVersion)),
    ...screenIds.map(timerMembers),
    ...components.map((component) => componentMembers(component, lvglVersion)),
  ];
  // Windows takes Main.c and main.c for one file.
  const fileNames = screenNames.map(({ name, owner }) => ({ name: name.toLowerCase(), owner }));
  // The symbol is what gets checked, but the owner keeps the name from the designer, for the
  // message.
  const componentNames = components.flatMap((component) =>
    named({ kind: 'component', componentName: component.name }, [componentSymbol(component)]),
  );
  // Two screens called Main are found in the struct, and again as main among the files, with the
  // same owners. The caller leaves out the repeat. Main and main are found only among the files.
  return [
    ...structs.flatMap((members) => findStructConflicts(members, macros)),
    ...refused(componentNames, 'invalid-name', (name) => !isCName(name)),
    ...findShared(componentNames),
    ...refused(screenNames, 'taken-screen-name', (name) => isTakenByHeaders(name, lvglVersion)),
    ...findShared(fileNames),
  ];
}

/**
 * Reuse depends on getting the same array again, as screenMembers and componentMembers are wrapped
 * to give. timerMembers builds a new one on each call.
 */
const findStructConflicts = oncePerRecord(
  (members: readonly CName[], macros?: readonly MacroDef[]): readonly IdConflict[] => {
    // Without macros the set is empty and no member is refused for one.
    const macroNames = new Set(macros?.map(({ name }) => name));
    return [
      ...refused(members, 'invalid-name', (name) => !isCName(name)),
      ...refused(members, 'macro-name', (name) => macroNames.has(name)),
      ...findShared(members),
    ];
  },
);

const screenMembers = oncePerRecord(
  ({ screen, own, objects }: ScreenIds, versionId: string | undefined): readonly CName[] => {
    // Trigger entries must go first, or the positions would shift. With an instance, its trigger
    // and a button, the button is third among the objects but second in the walk, and second here.
    const owners = objects.filter(({ kind }) => kind === 'widget');
    // The screen itself owns obj, so a widget of that name is reported together with its screen.
    return [
      ...named(own, ['obj']),
      ...[...walkWidgets(screen.widgets)].flatMap((widget, index) =>
        named(owners[index], memberNames(widget, versionId)),
      ),
    ];
  },
);

function timerMembers({ objects }: ScreenIds): CName[] {
  return objects.flatMap((timer) =>
    timer.kind === 'screen-timer' ? named(timer, [timer.timerField]) : [],
  );
}

const componentMembers = oncePerRecord(
  (
    { name: componentName, widgets }: ComponentDef,
    versionId: string | undefined,
  ): readonly CName[] => [
    ...named({ kind: 'component', componentName }, ['obj']),
    ...[...walkWidgets(widgets)].flatMap((widget) => {
      const { id: widgetId, varName } = widget;
      // Owners are made on the spot, because the widgets inside a component definition have no
      // entry in the ID table.
      const owner = { kind: 'component-widget', componentName, widgetId, varName } as const;
      return named(owner, memberNames(widget, versionId));
    }),
  ],
);

/** What a widget is called in the struct of its screen, and what some of its parts are. */
export function memberNames(widget: WidgetNode, versionId: string | undefined): string[] {
  return isComponentInstance(widget)
    ? [widget.varName]
    : structMembers(widget, versionId).map(({ name }) => name);
}

/**
 * Without an owner there are no names, which also covers an index past the end of the owners.
 */
function named(owner: NamedObject | undefined, names: readonly string[]): CName[] {
  return owner ? names.map((name) => ({ name, owner })) : [];
}

function refused(
  names: readonly CName[],
  kind: IdConflict['kind'],
  isRefused: (name: string) => boolean,
): IdConflict[] {
  // One conflict for each use: two widgets with the same invalid name are reported separately.
  return names
    .filter(({ name }) => isRefused(name))
    .map(({ name, owner }) => ({ kind, name, entries: [owner] }));
}

/**
 * One conflict for each shared name, listing the owner of every use. An owner that uses the name
 * twice is listed twice.
 */
function findShared(names: readonly CName[]): IdConflict[] {
  return [...groupBy(names, ({ name }) => name)]
    .filter(([, uses]) => uses.length > 1)
    .map(([name, uses]) => ({
      kind: 'duplicate-name',
      name,
      entries: uses.map(({ owner }) => owner),
    }));
}
