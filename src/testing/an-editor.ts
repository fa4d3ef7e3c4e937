import type { Action } from '../editor/state/action.ts';
import type { DesignState } from '../editor/state/design-state.ts';
import { followUps } from '../editor/state/follow-ups.ts';
import { initialDesignState } from '../editor/state/initial-state.ts';
import { moveWidget } from '../editor/state/actions/moving.ts';
import type { Outgoing } from '../editor/state/outbox.ts';
import { readPreferences } from '../editor/state/preferences.ts';
import { createDesignStore, type DesignStore } from '../editor/state/store.ts';
import { redo, undo } from '../editor/state/actions/undoing.ts';
import type { WidgetNode } from '../model/widgets/widget-node.ts';
import { findWidgetById } from '../model/widgets/widget-tree.ts';
import { aProject } from './records.ts';

/** An editor with a project open. The fields stand over its first state. */
export function anEditor(fields: Partial<DesignState> = {}): TestEditor {
  return new TestEditor({
    ...initialDesignState(readPreferences(() => null)),
    kzProject: aProject(),
    projectOpened: true,
    activeScreenId: 'screen',
    ...fields,
  });
}

export class TestEditor {
  /** What has left the page so far. */
  readonly sent: Outgoing[] = [];
  readonly store: DesignStore;

  constructor(initial: DesignState) {
    const send = (outbox: readonly Outgoing[]) => this.sent.push(...outbox);
    this.store = createDesignStore({ initial, followUps, send });
  }

  get state(): DesignState {
    return this.store.getState();
  }

  /** Lines without their time. */
  get log(): readonly string[] {
    return this.state.logs.map((line) => line.replace(/^\[.*?\] /, ''));
  }

  widget(id: string): WidgetNode {
    const widget = findWidgetById(this.state.widgets, id);
    if (!widget) throw new Error(`no widget ${id}`);
    return widget;
  }

  run<Args extends unknown[]>(action: Action<Args>, ...args: Args): this {
    this.store.run(action, ...args);
    return this;
  }

  drag(id: string, { by }: { readonly by: number }): this {
    const { x, y } = this.widget(id);
    return this.run(moveWidget, id, x + by, y);
  }

  undo(): this {
    return this.run(undo);
  }

  redo(): this {
    return this.run(redo);
  }
}
