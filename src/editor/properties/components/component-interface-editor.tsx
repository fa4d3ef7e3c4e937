import { useState } from 'react';
import type { ComponentDef } from '../../../model/components/component-def.ts';
import {
  findInterfaceUsages,
  type InterfaceUsage,
} from '../../../model/components/interface-usages.ts';
import { design, designStore } from '../../state/design-store.ts';
import { ActionsSection } from './actions-section.tsx';
import { RemoveEntryDialog } from './remove-entry-dialog.tsx';
import { TriggersSection } from './triggers-section.tsx';

/** What a component tells the screen about, and what the screen can make it do. */
export function ComponentInterfaceEditor({ component }: { readonly component: ComponentDef }) {
  const [removal, setRemoval] = useState<EntryRemoval>();
  const { id: componentId, triggers = [], actions = [] } = component;
  const remove = (kind: EntryKind, id: string) =>
    design.updateComponent(
      componentId,
      kind === 'trigger'
        ? { triggers: triggers.filter((trigger) => trigger.id !== id) }
        : { actions: actions.filter((action) => action.id !== id) },
    );
  const askAndRemove = (kind: EntryKind, { id, name }: InterfaceEntry) => {
    const { screens = [] } = designStore.getState().kzProject ?? {};
    const usages = findInterfaceUsages(screens, componentId, kind, id);
    if (usages.length === 0) remove(kind, id);
    else setRemoval({ kind, id, name, usages });
  };
  return (
    <>
      <TriggersSection
        component={component}
        onRemove={(trigger) => askAndRemove('trigger', trigger)}
      />
      <ActionsSection component={component} onRemove={(action) => askAndRemove('action', action)} />
      {removal && (
        <RemoveEntryDialog
          removal={removal}
          onAnswer={(isSure) => {
            if (isSure) remove(removal.kind, removal.id);
            setRemoval(undefined);
          }}
        />
      )}
    </>
  );
}

type EntryKind = 'trigger' | 'action';

interface InterfaceEntry {
  readonly id: string;
  readonly name: string;
}

/** A trigger or action that screens still use. */
export interface EntryRemoval extends InterfaceEntry {
  readonly kind: EntryKind;
  readonly usages: readonly InterfaceUsage[];
}
