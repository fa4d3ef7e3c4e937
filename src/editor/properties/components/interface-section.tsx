/*
 * Holds the shared frame for the lists of triggers and actions: a collapsible section with an add
 * button, and a row for a single entry. The section swaps its rows for a text while the count is
 * 0. The row turns typed text into a valid, unique name before passing it on, and remembers a
 * refusal in local state; storing and removing are left to the caller.
 */
import { Plus, Trash2 } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { uniqueInterfaceName } from '../../../model/components/component-names.ts';
import {
  CollapsibleSection,
  type CollapsibleSectionProps,
} from '../../controls/collapsible-section.tsx';
import { IconButton } from '../../controls/icon-button.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { NameField } from './name-field.tsx';

/**
 * Required makes these five props mandatory here, whatever CollapsibleSection itself demands. They
 * are passed on to it unchanged.
 */
export interface InterfaceSectionProps extends Required<
  Pick<CollapsibleSectionProps, 'title' | 'icon' | 'tone' | 'hint' | 'count'>
> {
  readonly addLabel: string;
  readonly disabled: boolean;
  readonly onAdd: () => void;
  /** Stands in place of the rows while there are none. */
  readonly empty: string;
  readonly children: ReactNode;
}

export function InterfaceSection({
  addLabel,
  disabled,
  onAdd,
  empty,
  children,
  ...section
}: InterfaceSectionProps) {
  return (
    <CollapsibleSection
      {...section}
      action={
        <IconButton label={addLabel} disabled={disabled} onClick={onAdd}>
          <Plus size={16} />
        </IconButton>
      }
    >
      {section.count === 0 ? <p className="empty-box">{empty}</p> : children}
    </CollapsibleSection>
  );
}

export interface InterfaceEntryRowProps {
  readonly name: string;
  /**
   * Must leave out the entry's own name, or it would clash with itself when made unique.
   */
  readonly otherNames: readonly string[];
  /** Makes a name of what was typed. May leave nothing. */
  readonly toName: (text: string) => string;
  readonly onRename: (name: string) => void;
  readonly onRemove: () => void;
  readonly source: ReactNode;
  readonly detail: ReactNode;
}

/** One trigger or action: its name, the widget it belongs to, and what that widget does. */
export function InterfaceEntryRow({
  name,
  otherNames,
  toName,
  onRename,
  onRemove,
  source,
  detail,
}: InterfaceEntryRowProps) {
  const t = useTexts();
  /** The name that stayed. Under another one the refusal is no longer news. */
  const [keptName, setKeptName] = useState<string>();
  return (
    <div className="interface-entry">
      <NameField
        name={name}
        aria-label={t('component.interface.namePlaceholder')}
        placeholder={t('component.interface.namePlaceholder')}
        onRename={(text) => {
          const newName = toName(text);
          // Typed text that cleans up to nothing is refused with an error. Blank input also leaves
          // the name as it was, but silently, and clears an earlier error.
          setKeptName(text.trim() && !newName ? name : undefined);
          // Comparing before making the name unique keeps an unchanged name from causing an
          // update.
          if (newName && newName !== name) onRename(uniqueInterfaceName(otherNames, newName));
        }}
      />
      <IconButton label={t('common.delete')} className="small" onClick={onRemove}>
        <Trash2 size={14} />
      </IconButton>
      {keptName === name && <p className="error">{t('component.interface.nameInvalid')}</p>}
      {source}
      {detail}
    </div>
  );
}
