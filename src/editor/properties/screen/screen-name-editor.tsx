/*
 * Offers a text field for the name of a screen and hands every usable name to onRename while it is
 * typed. A text that is blank or has a reserved component prefix goes into local state instead and
 * covers the stored name until the field is left.
 */
import { useState } from 'react';
import { hasReservedComponentPrefix } from '../../../model/components/component-names.ts';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Input } from '../../controls/text-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';

export interface ScreenNameEditorProps {
  readonly screenName: string;
  /** Called for every letter. */
  readonly onRename: (name: string) => void;
}

/** A text that can't be a name stays in the field until the field is left. */
export function ScreenNameEditor({ screenName, onRename }: ScreenNameEditorProps) {
  const t = useTexts();
  const [refused, setRefused] = useState<string>();
  // Judges the refused text alone; the stored screenName isn't checked here.
  const isReserved = hasReservedComponentPrefix(refused ?? '');
  return (
    <>
      <PropertyRow label={t('properties.varName')}>
        <Input
          value={refused ?? screenName}
          aria-invalid={isReserved}
          onChange={({ target: { value } }) => {
            const isName = value.trim() !== '' && !hasReservedComponentPrefix(value);
            // Clearing the refused text makes the field show screenName again, so the parent has
            // to pass the new name back down after onRename.
            setRefused(isName ? undefined : value);
            if (isName) onRename(value);
          }}
          onBlur={() => setRefused(undefined)}
          onKeyDown={({ key, currentTarget }) => {
            // Leaving the field drops the refused text through onBlur. Names that were already
            // handed on are not taken back.
            if (key === 'Escape') currentTarget.blur();
          }}
        />
      </PropertyRow>
      {isReserved && <p className="row-note error">{t('properties.screenNameReserved')}</p>}
    </>
  );
}
