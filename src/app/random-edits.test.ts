/*
 * Sends a design through 500 random edits per seed and checks that nothing in it breaks.
 * RandomWalk picks one edit at a time and runs it on the test editor; its choices all come from
 * one seeded picker, so a failing seed can be walked again. Edits that lengthen the history are
 * undone and redone at once, and at intervals the whole project is put through the repair and the
 * code generator, neither of which may find anything amiss.
 */
import { expect, test } from 'vitest';
import { newId } from '../base/ids.ts';
import { isRecord } from '../base/is-record.ts';
import { buildAllFiles } from '../codegen/build-all-files.ts';
import { type Picker, randomPicker, seededRandom } from '../design-kit/directions/seeded-random.ts';
import { actions } from '../editor/state/actions.ts';
import type { DesignState } from '../editor/state/design-state.ts';
import { findActionProblem } from '../model/events/action-problems.ts';
import {
  type ActionFields,
  type EventAction,
  type EventActionType,
  patchAction,
} from '../model/events/event-action.ts';
import { screenAsWidget } from '../model/events/event-owner.ts';
import { listHandlers } from '../model/events/handlers.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { repairProject } from '../model/project/repair-project.ts';
import { globalTimerScreenId, type TimerDef } from '../model/timers/timer-def.ts';
import { createTimer, nextTimerVarName } from '../model/timers/timer-rules.ts';
import type { WidgetNode } from '../model/widgets/widget-node.ts';
import { walkWidgets } from '../model/widgets/widget-tree.ts';
import { anEditor, type TestEditor } from '../testing/an-editor.ts';
import { buildInputs } from '../testing/generated-code.ts';
import { aProject, aScreen } from '../testing/records.ts';

test.each([1, 2, 3])('a design stays whole through 500 edits (seed %i)', (seed) => {
  const screens = ['home', 'menu', 'setup'].map((name) => aScreen({ id: name, name }));
  const editor = anEditor({ kzProject: aProject({ screens }), activeScreenId: 'home' });
  const walk = new RandomWalk(editor, randomPicker(seededRandom(seed)));
  for (let count = 1; count <= 500; count++) {
    const before = editor.state;
    walk.edit();
    // Many an edit finds nothing to act on, and an undo leaves nothing new to take back, so only a
    // longer past is checked.
    if (editor.state.past.length > before.past.length) expectUndone(editor, before);
    // Generating all files is the costly part, so it is done ten times per seed, after edits 50,
    // 100 and so on up to 500.
    if (count % 50 === 0) expectWhole(walk.project);
  }
});

/** Undo takes back what was done last, and nothing else. */
function expectUndone(editor: TestEditor, before: DesignState): void {
  // Read before the undo, as editor.state changes with it. The redo brings the editor back to this
  // project, so the walk goes on from where it was. Only the project is compared, not the
  // selection or other state.
  const { kzProject } = editor.state;
  expect(editor.undo().state.kzProject).toEqual(before.kzProject);
  expect(editor.redo().state.kzProject).toEqual(kzProject);
}

function expectWhole(project: ProjectDocument): void {
  // The way through JSON gives what a stored project would hold: keys that are undefined
  // disappear, and nothing is shared with the editor's state.
  const stored = JSON.parse(JSON.stringify(project)) as ProjectDocument;
  // An entry in repairs would mean that some edit left behind what has to be mended on loading.
  expect(repairProject(stored)).toEqual({ ok: true, project: stored, repairs: [] });
  const code = buildAllFiles(buildInputs(withoutMarkedActions(stored)));
  const gaps = code.flatMap(({ content }) =>
    content.match(/TODO: (target|timer-|switch-|comp).*/g),
  );
  expect(gaps.filter(Boolean)).toEqual([]);
}

/** All that is left has to become code. */
function withoutMarkedActions(project: ProjectDocument): ProjectDocument {
  // Holds the action objects themselves, not their ids, so strip has to walk the same project
  // object that the handlers were listed from.
  const marked = new Set<unknown>(
    listHandlers(project).flatMap((handler) =>
      handler.actions.filter((action) => findActionProblem(project, action, handler)),
    ),
  );
  const strip = (value: unknown): unknown => {
    // The filter has to come before the map: strip rebuilds each record, and a rebuilt action
    // would no longer be found in the set.
    if (Array.isArray(value)) return value.filter((item) => !marked.has(item)).map(strip);
    if (!isRecord(value)) return value;
    return Object.fromEntries(Object.entries(value).map(([key, item]) => [key, strip(item)]));
  };
  return strip(project) as ProjectDocument;
}

/** Does what a user does who never thinks of what depends on what. */
class RandomWalk {
  readonly #editor: TestEditor;
  readonly #picker: Picker;

  constructor(editor: TestEditor, picker: Picker) {
    this.#editor = editor;
    this.#picker = picker;
  }

  get project(): ProjectDocument {
    const { kzProject } = this.#editor.state;
    if (!kzProject) throw new Error('no project');
    return kzProject;
  }

  edit(): void {
    // The second pair of brackets calls the edit that was picked.
    this.#picker.pick(this.#edits)();
  }

  /**
   * An edit's share of the entries is its weight: 5 of 38 are undo, while deleting a component has
   * one entry and then another chance of 0.3. The entries are functions that read the editor and
   * the picker only when called, since this field is filled before the constructor assigns those
   * two.
   */
  readonly #edits: readonly (() => unknown)[] = [
    ...Array<() => void>(4).fill(() => this.#addWidget()),
    ...Array<() => void>(4).fill(() => this.#addAction()),
    () => this.#onWidget((id) => this.#editor.run(actions.removeWidget, id)),
    () => this.#onWidget((id) => this.#editor.run(actions.removeWidget, id)),
    () => this.#onWidget((id) => this.#editor.run(actions.copyWidget, id)),
    () => this.#editor.run(actions.pasteWidget),
    () => this.#editor.run(actions.pasteWidget),
    () => this.#onWidget((id) => this.#editor.run(actions.renameWidget, id, this.#freshName())),
    () => this.#onWidget((id) => this.#editor.run(actions.selectWidget, id)),
    () => this.#onWidget((id) => this.#editor.run(actions.clearWidgetEvents, id)),
    () => this.#onWidget((id) => this.#editor.run(actions.detachComponentInstance, id)),
    () => this.#bindKeyboard(),
    () => this.#switchDocument(),
    () => this.#switchDocument(),
    () => this.#editor.run(actions.convertSelectionToComponent, this.#freshName()),
    () => this.#onComponent((id) => this.#editor.run(actions.addComponentInstance, id, 9, 9)),
    () => this.#onComponent((id) => this.#exposeWidget(id)),
    () =>
      this.#picker.chance(0.3) &&
      this.#onComponent((id) =>
        this.#editor.run(actions.deleteComponent, id, this.#picker.pick(['remove', 'detach'])),
      ),
    () => this.#changeTimers((timers) => [...timers, createTimer(nextTimerVarName(timers))]),
    () => this.#changeTimers((timers) => timers.slice(1)),
    () => this.#onScreen((id) => this.#editor.run(actions.copyScreen, id)),
    () => this.#picker.chance(0.5) && this.#editor.run(actions.pasteScreen),
    () =>
      this.project.screens.length > 3 &&
      this.#onScreen((id) => this.#editor.run(actions.deleteScreen, id)),
    () => this.#onScreen((id) => this.#editor.run(actions.renameScreen, id, this.#freshName())),
    () => this.#onScreen((id) => this.#editor.run(actions.updateScreen, id, { events: [] })),
    ...Array<() => void>(5).fill(() => this.#editor.undo()),
    () => this.#editor.redo(),
    () => this.#editor.redo(),
  ];

  #names = 0;
  /**
   * An undo doesn't turn the counter back, so no name is handed out twice.
   */
  #freshName = () => `name_${++this.#names}`;

  /**
   * An empty list gives undefined; callers then skip their edit or leave the field in question
   * open.
   */
  #pickFrom<Item>(items: readonly Item[]): Item | undefined {
    return items.length > 0 ? this.#picker.pick(items) : undefined;
  }

  #pickWidget(isRight: (widget: WidgetNode) => boolean = () => true): WidgetNode | undefined {
    return this.#pickFrom([...walkWidgets(this.#editor.widgets)].filter(isRight));
  }

  #onWidget(edit: (id: string) => void): void {
    const widget = this.#pickWidget();
    if (widget) edit(widget.id);
  }

  #onScreen(edit: (id: string) => void): void {
    // Needs no check for an empty list, as a screen is deleted only while there are more than
    // three.
    edit(this.#picker.pick(this.project.screens).id);
  }

  #onComponent(edit: (id: string) => void): void {
    const component = this.#pickFrom(this.project.components ?? []);
    if (component) edit(component.id);
  }

  #addWidget(): void {
    const types = ['lv_obj', 'lv_btn', 'lv_label', 'lv_dropdown', 'lv_textarea', 'lv_keyboard'];
    const parent = this.#pickWidget(({ type }) => type === 'lv_obj');
    // Half of the widgets get no parent even when there is an lv_obj to hold them; without one,
    // none of them does.
    const parentId = this.#picker.chance(0.5) ? parent?.id : undefined;
    this.#editor.run(actions.addWidget, this.#picker.pick(types), 9, 9, parentId);
  }

  #switchDocument(): void {
    // With a chance of 0.3 a component is opened, and if the project has none, this edit does
    // nothing.
    if (this.#picker.chance(0.3))
      this.#onComponent((id) => this.#editor.run(actions.openComponent, id));
    else this.#onScreen((id) => this.#editor.run(actions.switchScreen, id));
  }

  #bindKeyboard(): void {
    const keyboard = this.#pickWidget(({ type }) => type === 'lv_keyboard');
    const textarea = this.#pickWidget(({ type }) => type === 'lv_textarea');
    // A binding needs both widgets, so this does nothing until the walk has added one of each.
    if (!keyboard || !textarea) return;
    this.#editor.run(actions.updateKeyboardBinding, keyboard.id, textarea.id, true);
  }

  #exposeWidget(componentId: string): void {
    const component = this.project.components?.find(({ id }) => id === componentId);
    const widget = this.#pickFrom([...walkWidgets(component?.widgets ?? [])]);
    if (!widget) return;
    // Trigger and action share this entry, its id included. Exposing again sends new lists with a
    // new id, so a component action made earlier may be left with an id that is gone.
    const entry = { id: newId(), name: this.#freshName(), widgetId: widget.id };
    this.#editor.run(actions.updateComponent, componentId, {
      triggers: [{ ...entry, code: 'LV_EVENT_CLICKED' }],
      actions: [{ ...entry, operation: 'hide' }],
    });
  }

  #changeTimers(change: (timers: readonly TimerDef[]) => readonly TimerDef[]): void {
    // undefined stands for the project itself. With three screens there are four owners to pick
    // from, and the project's timers are stored under globalTimerScreenId.
    const owner = this.#picker.pick([undefined, ...this.project.screens]);
    const { timers = [] } = owner ?? this.project;
    const ownerId = owner?.id ?? globalTimerScreenId;
    this.#editor.run(actions.updateTimers, [{ ownerId, timers: change(timers) }]);
  }

  /** To an event of a widget or a screen, or to a timer. */
  #addAction(): void {
    const action = this.#newAction();
    if (this.#picker.chance(0.2)) {
      // The action goes to every timer of the owner picked here, and nowhere if that owner has
      // none.
      return this.#changeTimers((timers) =>
        timers.map((timer) => ({ ...timer, actions: [...timer.actions, action] })),
      );
    }
    // Without a widget to pick, a screen takes its place, so there is an owner's id in either
    // case.
    const owner = this.#pickWidget() ?? screenAsWidget(this.#picker.pick(this.project.screens));
    const code = this.#picker.pick(['LV_EVENT_CLICKED', 'LV_EVENT_VALUE_CHANGED']);
    // The event is added even if the owner has one with the same code already, so several handlers
    // for one code occur too.
    this.#editor.run(actions.editEvents, owner.id, (events) => [
      ...events,
      { id: newId(), code, actions: [action] },
    ]);
  }

  #newAction(): EventAction {
    // All targets exist at this moment, but later edits may delete or rename them, and the project
    // has to stay whole even then.
    const widget = this.#pickWidget();
    const { screens, timers = [] } = this.project;
    const timer = this.#pickFrom([...timers, ...screens.flatMap((screen) => screen.timers ?? [])]);
    const component = this.project.components?.find(({ id }) => id === widget?.componentId);
    // Fields for all types are filled in, whichever type is picked below. componentActionId is set
    // only if the widget is an instance of a component that exposes an action.
    const fields: ActionFields = {
      targetWidgetId: widget?.id,
      targetWidgetVarName: widget?.varName,
      targetScreenId: this.#picker.pick(screens).id,
      targetTimerId: timer?.id,
      languageMode: this.#picker.pick(['fixed', 'follow-target']),
      languageCode: this.#picker.pick(['en', 'xx']),
      functionName: 'beep',
      componentActionId: component?.actions?.[0]?.id,
      widgetOperation: 'hide',
    };
    const type = this.#picker.pick<EventActionType>([
      'widget-action',
      'set-style',
      'screen-jump',
      'timer-control',
      'switch-language',
      'component-action',
      'call-function',
    ]);
    return patchAction({ id: newId(), type: 'custom-code' }, { ...fields, type });
  }
}
