/*
 * Asks for confirmation before a trigger or action that screens still use is removed. The usages
 * arrive ready in `removal`; this code only puts them into words, one row for each, and passes the
 * answer to the caller, who does the removing and closes the dialog.
 */
import { profileEventTypes } from '../../../model/lvgl/profiles.ts';
import { ConfirmDialog } from '../../controls/confirm-dialog.tsx';
import { type TextKey, useTexts } from '../../i18n/texts.ts';
import { useDesign } from '../../state/use-design.ts';
import type { EntryRemoval } from './component-interface-editor.tsx';

export interface RemoveEntryDialogProps {
  readonly removal: EntryRemoval;
  readonly onAnswer: (isSure: boolean) => void;
}

/** Lists what goes with a trigger or action. */
export function RemoveEntryDialog({ removal, onAnswer }: RemoveEntryDialogProps) {
  const t = useTexts();
  // The event list depends on the LVGL version of the project, so it is taken from the store
  // rather than from `removal`.
  const eventTypes = profileEventTypes(useDesign((state) => state.kzProject?.lvglVersion));
  const { name, usages } = removal;
  const texts = dialogTexts[removal.kind];
  // Falls back to the bare code for an event this version doesn't list, so the row never loses its
  // event.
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
 * Both kinds offer the same three keys, so the dialog needs no branch of its own.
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
