import { Check, Copy } from 'lucide-react';
import { useDeferredValue, useEffect, useMemo, useState } from 'react';
import {
  type ConflictSubject,
  uiIdConflictsOf,
} from '../../model/object-ids/ui-id-conflicts-of.ts';
import { type UiIdentity, uiIdentityOf } from '../../model/object-ids/ui-identity.ts';
import { IconButton } from './icon-button.tsx';
import { PropertyRow } from './property-row.tsx';
import './ui-id-info.css';
import { useTexts } from '../i18n/texts.ts';
import { useProjectWithScreenTree } from '../state/use-project-with-screen-tree.ts';

export interface UiIdInfoProps {
  readonly identity?: UiIdentity;
  /** What stands in the way of generating code. */
  readonly conflicts?: readonly string[];
}

/** Numbers the whole project, so it lags behind while the user types or drags. */
export function useUiId(kind: 'widgetId' | 'screenName' | 'timerId', name: string): UiIdInfoProps {
  const project = useDeferredValue(useProjectWithScreenTree());
  return useMemo(() => {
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
      {conflicts.map((detail) => (
        <p key={detail} className="row-note error">
          {t('uiId.conflictNow', { detail })}
        </p>
      ))}
    </>
  );
}

const copiedShownMs = 1200;

interface CopyableIdRowProps {
  readonly label: string;
  readonly value: string;
  readonly hint?: string;
}

function CopyableIdRow({ label, value, hint = value }: CopyableIdRowProps) {
  const t = useTexts();
  const [copies, setCopies] = useState(0);
  useEffect(() => {
    if (copies === 0) return;
    const timer = setTimeout(() => setCopies(0), copiedShownMs);
    return () => clearTimeout(timer);
  }, [copies]);
  const copy = async () => {
    try {
      await navigator.clipboard.writeText(value);
      setCopies((count) => count + 1);
    } catch {
      // Without the check mark the user sees that nothing was copied.
    }
  };
  return (
    <PropertyRow label={label}>
      <code className="id-name cut" title={hint}>
        {value}
      </code>
      <IconButton label={t('uiId.copy')} className="small" onClick={copy}>
        {copies > 0 ? <Check size={12} /> : <Copy size={12} />}
      </IconButton>
    </PropertyRow>
  );
}
