/*
 * Shows one typography's id with a field to rename it, a button to delete it and a way to see its
 * users. The id comes from the props, the users from a lookup on the design store. Local state
 * holds only which of the two windows is open, so the usage list and the delete dialog are never
 * open together. After a rename or a delete, `onSelect` tells the parent which id to show next.
 */
import { Trash2, Type } from 'lucide-react';
import { useState } from 'react';
import { defaultTypographyId } from '../../../model/typographies/default-typography.ts';
import type { Typography } from '../../../model/typographies/typography.ts';
import { IconButton } from '../../controls/icon-button.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { TextField } from '../../controls/text-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design, designStore } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import { UsageWindow } from '../usage-window.tsx';
import { typographyUsage } from '../use-usage.ts';
import { DeleteTypographyDialog } from './delete-typography-dialog.tsx';

export interface TypographyCardProps {
  readonly typography: Typography;
  readonly onSelect: (id: string) => void;
}

/** What a typography is called, and who uses it. */
export function TypographyCard({ typography: { id }, onSelect }: TypographyCardProps) {
  const t = useTexts();
  const users = useDesign((state) => typographyUsage(state).get(id)) ?? none;
  const [window, setWindow] = useState<'usage' | 'delete'>();
  const isDefault = id === defaultTypographyId;
  // The same text serves twice: as the tooltip of the disabled name field and, in place of the
  // usual label, on the disabled delete button.
  const lockedHint = isDefault ? t('properties.typography.defaultLocked') : undefined;
  const close = () => setWindow(undefined);
  const rename = (newId: string) => {
    design.renameTypography(id, newId);
    // A name that another one has is refused.
    const { typographies = [] } = designStore.getState().kzProject ?? {};
    // The outcome is read back from the store: if the old id is still listed, the rename did not
    // happen. Renaming `a` to a taken `b` leaves `a` in the list, so the selection stays on `a`
    // and the field is told false.
    const isRenamed = !typographies.some((typography) => typography.id === id);
    if (isRenamed) onSelect(newId);
    return isRenamed;
  };
  return (
    <>
      <PropertyRow label={t('properties.typography.idLabel')}>
        <span className="typography-id" title={lockedHint}>
          <TextField value={id} disabled={isDefault} onCommit={rename} />
        </span>
        <IconButton
          label={lockedHint ?? t('properties.typography.remove')}
          className="danger"
          disabled={isDefault}
          onClick={() => setWindow('delete')}
        >
          <Trash2 size={14} />
        </IconButton>
      </PropertyRow>
      <PropertyRow label={t('properties.typography.usedBy')}>
        {users.length === 0 ? (
          <span className="muted">{t('properties.typography.noUsage')}</span>
        ) : (
          <button type="button" className="btn small" onClick={() => setWindow('usage')}>
            {t('properties.typography.viewUsage', { count: users.length })}
          </button>
        )}
      </PropertyRow>
      {window === 'usage' && (
        <UsageWindow
          title={t('properties.typography.usageDialogTitle', { name: id, count: users.length })}
          icon={<Type size={14} />}
          entries={users}
          onClose={close}
        />
      )}
      {window === 'delete' && (
        <DeleteTypographyDialog
          id={id}
          onDeleted={() => onSelect(defaultTypographyId)}
          onClose={close}
        />
      )}
    </>
  );
}

/**
 * Kept outside the component so that each render without users gets the same array.
 */
const none: readonly never[] = [];
