/*
 * Shows the triggers and actions of a component and guards their removal. A delete click in either
 * section comes here first: an entry that no screen uses goes at once, while one in use is put
 * into `removal`, which opens a dialog listing the usages. The answer then removes the entry or
 * leaves it, and closes the dialog in both cases. Changes are written to the component through
 * `design`.
 */
import { useState } from 'react';
import type { ComponentDef } from '../../../model/components/component-def.ts';
import {
  findInterfaceUsages,
  type InterfaceUsage,
} from '../../../model/components/interface-usages.ts';
import { profileEventTypes } from '../../../model/lvgl/profiles.ts';
import { ConfirmDialog } from '../../controls/confirm-dialog.tsx';
import { type TextKey, useTexts } from '../../i18n/texts.ts';
import { design, designStore } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import { ActionsSection } from './actions-section.tsx';
import { TriggersSection } from './triggers-section.tsx';

/** What a component tells the screen about, and what the screen can make it do. */
export function ComponentInterfaceEditor({ component }: { readonly component: ComponentDef }) {
  // Doubles as the open state of the dialog: undefined means closed. It holds the usages as they
  // were found at the click.
  const [removal, setRemoval] = useState<EntryRemoval>();
  const { id: componentId, triggers = [], actions = [] } = component;
  // Writes a whole new list without the entry, and only the list of the given kind, so removing a
  // trigger leaves the actions out of the update.
  const remove = (kind: EntryKind, id: string) =>
    design.updateComponent(
      componentId,
      kind === 'trigger'
        ? { triggers: triggers.filter((trigger) => trigger.id !== id) }
        : { actions: actions.filter((action) => action.id !== id) },
    );
  const askAndRemove = (kind: EntryKind, { id, name }: InterfaceEntry) => {
    // Reads the store directly at the moment of the click, so the panel needn't subscribe to the
    // screens and render again whenever they change. With no project open, there are no screens
    // and thus no usages.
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
            // The kind and id come from `removal`, so the entry removed is the one the dialog
            // asked about.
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

interface RemoveEntryDialogProps {
  readonly removal: EntryRemoval;
  readonly onAnswer: (isSure: boolean) => void;
}

/** Lists what goes with a trigger or action. */
function RemoveEntryDialog({ removal, onAnswer }: RemoveEntryDialogProps) {
  const t = useTexts();
  const eventTypes = profileEventTypes(useDesign((state) => state.kzProject?.lvglVersion));
  const { name, usages } = removal;
  const texts = dialogTexts[removal.kind];
  // An event code that the current LVGL version doesn't list is shown as it is, so the row still
  // says which event is meant.
  const eventLabel = (code: string) => {
    const type = eventTypes.find((event) => event.code === code);
    return type ? t(type.labelKey as TextKey) : code;
  };
  return (
    <ConfirmDialog
      heading={t(texts.title, { name })}
      subtext={t(texts.usage, { count: usages.length })}
      confirmLabel={t('component.interface.confirmDelete')}
      isDestructive
      maxWidth={512}
      onAnswer={onAnswer}
    >
      <ul className="usage-list">
        {usages.map(({ screenName, ownerVarName, eventCode, actionCount }, index) => (
          <li key={index}>
            {t(texts.row, {
              screen: screenName,
              owner: ownerVarName ?? t('component.interface.usageScreenSelf'),
              event: eventLabel(eventCode),
              count: actionCount,
            })}
          </li>
        ))}
      </ul>
      <p className="hint">{t('component.interface.deleteUndoHint')}</p>
    </ConfirmDialog>
  );
}

/**
 * Keyed by EntryKind, so `removal.kind` picks the title, usage line and row text together.
 */
const dialogTexts = {
  trigger: {
    title: 'component.interface.deleteTriggerTitle',
    usage: 'component.interface.deleteTriggerUsage',
    row: 'component.interface.usageTriggerRow',
  },
  action: {
    title: 'component.interface.deleteActionTitle',
    usage: 'component.interface.deleteActionUsage',
    row: 'component.interface.usageActionRow',
  },
} as const;
