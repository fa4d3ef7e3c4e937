import { useState } from 'react';
import {
  defaultTypographyId,
  withDefaultTypography,
} from '../../../model/typographies/default-typography.ts';
import { toTypographyRef, typographyIdOfRef } from '../../../model/typographies/typography-ref.ts';
import { useTexts } from '../../i18n/texts.ts';
import { useDesign } from '../../state/use-design.ts';
import { FontList, FontSearch, isFound } from './font-list.tsx';
import { FontPopover } from './font-popover.tsx';
import { useFontLabel } from './use-font-label.ts';

export interface TypographyPickerProps {
  /** As stored: what is no text or empty stands for the Default typography. */
  readonly value: unknown;
  /** Gets the reference to the typography. */
  readonly onChange: (value: string) => void;
  readonly disabled?: boolean;
  /** Brings the typography into view wherever it is edited. */
  readonly onFollow?: (id: string) => void;
}

/** Chooses one of the project's typographies. */
export function TypographyPicker({ value, onChange, disabled, onFollow }: TypographyPickerProps) {
  const font = typeof value === 'string' && value ? value : toTypographyRef(defaultTypographyId);
  const follow = (ref: string) => onFollow?.(typographyIdOfRef(ref) ?? defaultTypographyId);
  return (
    <FontPopover
      text={useFontLabel(font)}
      disabled={disabled}
      onFollow={onFollow && (() => follow(font))}
    >
      {(close) => (
        <Typographies
          chosen={font}
          onChoose={(ref) => {
            onChange(ref);
            follow(ref);
            close();
          }}
        />
      )}
    </FontPopover>
  );
}

interface TypographiesProps {
  readonly chosen: string;
  readonly onChoose: (ref: string) => void;
}

function Typographies(props: TypographiesProps) {
  const t = useTexts();
  const [search, setSearch] = useState('');
  const typographies = useDesign((state) => state.kzProject?.typographies);
  const found = withDefaultTypography(typographies).filter(({ id }) => isFound(search, id));
  return (
    <>
      <FontSearch value={search} onChange={setSearch} />
      <div className="font-list">
        {found.length === 0 && <p>{t('properties.presetFonts.noSearchResult')}</p>}
        <FontList
          {...props}
          options={found.map(({ id }) => ({ value: toTypographyRef(id), label: id }))}
        />
      </div>
    </>
  );
}
