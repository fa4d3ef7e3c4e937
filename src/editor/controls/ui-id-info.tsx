/*
 * Shows the ID that stands for a widget, screen or timer in code, with buttons to copy it.
 * `useUiId` derives the identity and its conflicts from the whole project, and what it returns has
 * the shape of the props of `UiIdInfo`. That component draws the name, then the handle if there is
 * one, then a note for each conflict. Without an identity it draws nothing, conflicts included.
 */
import { Check, Copy } from 'lucide-react';
import { useDeferredValue, useMemo } from 'react';
import {
  type ConflictSubject,
  uiIdConflictsOf,
} from '../../model/object-ids/ui-id-conflicts-of.ts';
import type { IdConflict } from '../../model/object-ids/ui-id-table.ts';
import { type UiIdentity, uiIdentityOf } from '../../model/object-ids/ui-identity.ts';
import { idConflictText } from '../i18n/id-conflict-text.ts';
import { useTexts } from '../i18n/texts.ts';
import { useDesign } from '../state/use-design.ts';
import { IconButton } from './icon-button.tsx';
import { PropertyRow } from './property-row.tsx';
import { useCopy } from './use-copy.ts';
import './ui-id-info.css';

export interface UiIdInfoProps {
  readonly identity?: UiIdentity;
  /** What stands in the way of generating code. */
  readonly conflicts?: readonly IdConflict[];
}

/** Numbers the whole project, so it lags behind while the user types or drags. */
export function useUiId(kind: 'widgetId' | 'screenName' | 'timerId', name: string): UiIdInfoProps {
  // Only the project is deferred, not `name`: just after a renaming, the new name can meet a
  // project that still has the old one.
  const project = useDeferredValue(useDesign((state) => state.kzProject));
  return useMemo(() => {
    // TypeScript widens a computed key of a union type to any string, hence the cast.
    const subject = { [kind]: name } as ConflictSubject;
    return project
      ? { identity: uiIdentityOf(project, subject), conflicts: uiIdConflictsOf(project, subject) }
      : {};
  }, [project, kind, name]);
}

/** How hand-written code finds an object, to be copied from here. */
export function UiIdInfo({ identity, conflicts = [] }: UiIdInfoProps) {
  const t = useTexts();
  if (!identity) return null;
  const { idName, idHex, handle } = identity;
  return (
    <>
      <CopyableIdRow
        label={t('uiId.id')}
        value={idName}
        hint={`${idName}\n${idHex}\n${t('uiId.renameHint')}`}
      />
      {handle && <CopyableIdRow label={t('uiId.handle')} value={handle} />}
      {conflicts.map((conflict, index) => (
        <p key={index} className="row-note error">
          {t('uiId.conflictNow', { detail: idConflictText(conflict, t) })}
        </p>
      ))}
    </>
  );
}

interface CopyableIdRowProps {
  readonly label: string;
  readonly value: string;
  readonly hint?: string;
}

function CopyableIdRow({ label, value, hint = value }: CopyableIdRowProps) {
  const t = useTexts();
  // The tick stays for 1200 ms after a copy that succeeded. Each row calls the hook for itself, so
  // the same name `'id'` in all rows doesn't mix up their ticks.
  const { copied, copy } = useCopy(1200);
  return (
    <PropertyRow label={label}>
      <code className="id-name cut" title={hint}>
        {value}
      </code>
      <IconButton label={t('uiId.copy')} className="small" onClick={() => void copy('id', value)}>
        {copied ? <Check size={12} /> : <Copy size={12} />}
      </IconButton>
    </PropertyRow>
  );
}
