/*
 * Lets the user pick a typography, using the same popover, search and list as the font files. The
 * value that goes in and out is a reference, while the list shows and searches ids. With
 * `onFollow` the field also acts as a link, reporting an id when the list opens and again after a
 * choice. Storing the reference is left to the caller.
 */
import { useState } from 'react';
import { isFound } from '../../../base/search.ts';
import {
  defaultTypographyId,
  withDefaultTypography,
} from '../../../model/typographies/default-typography.ts';
import { toTypographyRef, typographyIdOfRef } from '../../../model/typographies/typography-ref.ts';
import { useTexts } from '../../i18n/texts.ts';
import { useDesign } from '../../state/use-design.ts';
import { FontList, FontSearch } from './font-list.tsx';
import { FontPopover } from './font-popover.tsx';
import { fontOrDefault, useFontLabel } from './use-font-label.ts';

export interface TypographyPickerProps {
  /** As stored. */
  readonly value: unknown;
  /** Gets the reference to the typography. */
  readonly onChange: (value: string) => void;
  readonly disabled?: boolean;
  /** Makes the field a link. Gets the typography's id at each click, and once another is chosen. */
  readonly onFollow?: (id: string) => void;
}

/** Chooses one of the project's typographies. */
export function TypographyPicker({ value, onChange, disabled, onFollow }: TypographyPickerProps) {
  // A number or an empty string becomes the reference to the default typography, so label, check
  // mark and link all work from the same text.
  const font = fontOrDefault(value);
  // Stays undefined without `onFollow`, so `FontPopover` gets no `onOpen` and leaves out its link
  // class. A value that yields no id leads to the default typography.
  const follow =
    onFollow && ((ref: string) => onFollow(typographyIdOfRef(ref) ?? defaultTypographyId));
  return (
    <FontPopover
      text={useFontLabel(font)}
      disabled={disabled}
      onOpen={follow && (() => follow(font))}
    >
      {(close) => (
        <Typographies
          chosen={font}
          onChoose={(ref) => {
            // The new value is handed over before it is followed. `follow` gets `ref`, since
            // `font` still holds the earlier choice in this render.
            onChange(ref);
            follow?.(ref);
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
  const found = withDefaultTypography(typographies).filter(({ id }) => isFound(search, [id]));
  // `FontList` compares `value` with `chosen`, so both must be references for the check mark to
  // appear.
  const options = found.map(({ id }) => ({ value: toTypographyRef(id), label: id }));
  return (
    <>
      <FontSearch
        value={search}
        onChange={setSearch}
        matches={options}
        onChoose={({ value }) => props.onChoose(value)}
      />
      <div className="font-list">
        {found.length === 0 && <p>{t('properties.presetFonts.noSearchResult')}</p>}
        <FontList {...props} options={options} />
      </div>
    </>
  );
}
