/*
 * Runs one project with clashing widget names through the strict build, the lenient preview and
 * the queries about a single object.
 */
import { expect, test } from 'vitest';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { assignUiIds } from './assign-ui-ids.ts';
import { describeIdConflict } from './describe-id-conflict.ts';
import { renameIdConflicts, uiIdConflictsOf } from './ui-id-conflicts-of.ts';
import type { IdConflict } from './ui-id-table.ts';
import { definableUiIds, requireUiIds, UiIdConflictError } from './ui-ids-of-build.ts';

/**
 * ui_btn loses its prefix, so it and btn both become ID_Main_btn. ID_Main_a-b is no C identifier.
 * ID_Main_int is a fine macro, but int is a C keyword and can't name a member.
 */
const project = aProject({
  screens: [
    aScreen({
      name: 'Main',
      widgets: ['btn', 'ui_btn', 'a-b', 'int'].map((id) => aWidget('lv_btn', { id })),
    }),
  ],
});

test('a conflict stops a build, while the preview goes on with the IDs that can be defined', () => {
  expect(() => requireUiIds(project)).toThrow(UiIdConflictError);
  expect(() => requireUiIds(project)).toThrow(
    /^ui_ids.h cannot be generated:\nID_Main_btn is used/,
  );
  // The first ID_Main_btn stays and the second is dropped. ID_Main_int survives because the
  // refused name is int, not the macro.
  expect(definableUiIds(assignUiIds(project)).map(({ name }) => name)).toEqual([
    'ID_GLOBAL',
    'ID_Main',
    'ID_Main_btn',
    'ID_Main_int',
  ]);
});

test('a widget shows its own conflicts and those that a new name would bring', () => {
  const linesOf = (conflicts: readonly IdConflict[]) => conflicts.map(describeIdConflict);
  expect(linesOf(uiIdConflictsOf(project, { widgetId: 'int' }))).toEqual([
    'int is not a valid C identifier: widget "int" (screen "Main")',
  ]);
  // The clashes are between widgets on Main; the screen itself is not one of their entries.
  expect(uiIdConflictsOf(project, { screenName: 'Main' })).toEqual([]);
  expect(renameIdConflicts(project, 'int', 'speed')).toEqual([]);
  // The screen's own handle is already called obj, as in ui->obj.
  expect(linesOf(renameIdConflicts(project, 'int', 'obj'))).toEqual([
    'obj is used by more than one object: screen "Main", widget "obj" (screen "Main")',
  ]);
});
