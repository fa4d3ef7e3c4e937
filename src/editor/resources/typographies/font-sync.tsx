/*
 * Points out that other variants use the same font file with different settings and lets the user
 * bring them into line with the current one. The hint finds and counts those variants; its window
 * lists them, keeps track of which are left out and passes the rest to
 * design.syncTypographyFontSettings. The current variant is the model and is itself not in the
 * list.
 */
import { useState } from 'react';
import { toggled } from '../../../base/lists.ts';
import type { TypographyVariant } from '../../../model/typographies/typography.ts';
import {
  findVariantsUsingFont,
  type TypographyVariantEntry,
} from '../../../model/typographies/typography-lookup.ts';
import {
  isVectorVariant,
  sameVectorSettings,
} from '../../../model/typographies/vector-settings.ts';
import { ConfirmButtons } from '../../controls/confirm-buttons.tsx';
import { DialogWindow } from '../../controls/dialog-window.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import type { TypographyVariantEditorProps } from './typography-variant-editor.tsx';
import { useLanguageName } from './variant-tabs.tsx';

export interface FontSyncHintProps extends TypographyVariantEditorProps {
  readonly onDone: () => void;
}

/** Other styles store the same font in another way, so the product would hold it twice. */
export function FontSyncHint({ typography, variant, typographies, onDone }: FontSyncHintProps) {
  const t = useTexts();
  const [isOpen, setIsOpen] = useState(false);
  // Identifies the current variant by typography and language, so that the search for others can
  // leave it out.
  const self = { id: typography.id, language: variant.language };
  const others = findVariantsUsingFont(typographies, variant.fontFile, self);
  // Counts only differing variants, while the window gets all others and shows the matching ones
  // as aligned.
  const count = others.filter((other) => !sameVectorSettings(other.variant, variant)).length;
  // Also takes the window away, as it is rendered inside the hint. The return has to stay below
  // the hooks, which must run in the same order at each render.
  if (count === 0) return null;
  return (
    <div className="sync-hint">
      {t('properties.typography.syncHint', { count })}
      <button type="button" className="btn small" onClick={() => setIsOpen(true)}>
        {t('properties.typography.syncReview')}
      </button>
      {isOpen && (
        <FontSyncWindow
          typographyId={typography.id}
          variant={variant}
          others={others}
          onClose={() => setIsOpen(false)}
          onDone={onDone}
        />
      )}
    </div>
  );
}

interface FontSyncWindowProps {
  readonly typographyId: string;
  readonly variant: TypographyVariant;
  readonly others: readonly TypographyVariantEntry[];
  readonly onClose: () => void;
  readonly onDone: () => void;
}

function FontSyncWindow({ typographyId, variant, others, onClose, onDone }: FontSyncWindowProps) {
  const t = useTexts();
  const languageName = useLanguageName();
  // Stores what is left out rather than what is chosen, so all differing variants are ticked at
  // first without any setup.
  const [excluded, setExcluded] = useState<ReadonlySet<string>>(new Set());
  const typeName = (of: TypographyVariant) =>
    t(`properties.typography.${isVectorVariant(of) ? 'vector' : 'bitmap'}`);
  const rows = others.map((entry) => {
    const { language } = entry.variant;
    // The NUL character keeps id and language apart: without it, "a" with "bc" and "ab" with "c"
    // would both give "abc".
    return {
      key: `${entry.typographyId}\0${language}`,
      target: { id: entry.typographyId, language },
      label: entry.typographyId + (language ? ` / ${languageName(language)}` : ''),
      isDivergent: !sameVectorSettings(entry.variant, variant),
      change: `${typeName(entry.variant)} → ${typeName(variant)}`,
    };
  });
  const divergent = rows.filter(({ isDivergent }) => isDivergent);
  // Starts from the differing rows, so a key left in excluded for a row that has since become
  // aligned doesn't count. With 3 differing rows and 1 excluded, 2 are synced and the box for all
  // is unticked.
  const chosen = divergent.filter(({ key }) => !excluded.has(key));
  const toggle = (key: string) => setExcluded(toggled(excluded, key));
  const sync = () => {
    const targets = chosen.map(({ target }) => target);
    // Passes only the identity of the model and of the targets, not the settings themselves. The
    // design is updated before the window closes and onDone is called.
    design.syncTypographyFontSettings(typographyId, variant.language, targets);
    onClose();
    onDone();
  };
  // Named after the type of the current variant, since that is what the chosen ones become.
  const confirmLabel = isVectorVariant(variant) ? 'syncToVector' : 'syncToBitmap';
  return (
    <DialogWindow
      open
      onClose={onClose}
      title={t('properties.typography.syncDialogTitle')}
      initialWidth={560}
      initialHeight={440}
      minWidth={420}
      minHeight={280}
      footer={
        <ConfirmButtons onCancel={onClose} onConfirm={sync} canConfirm={chosen.length > 0}>
          {t(`properties.typography.${confirmLabel}`)} ({chosen.length})
        </ConfirmButtons>
      }
    >
      <p className="hint">{t('properties.typography.syncDialogDesc', { name: typographyId })}</p>
      <label className="check">
        <input
          type="checkbox"
          checked={chosen.length === divergent.length}
          onChange={({ target }) =>
            setExcluded(new Set(target.checked ? [] : divergent.map(({ key }) => key)))
          }
        />
        {t('properties.typography.syncSelectAll')}
      </label>
      {rows.map(({ key, label, isDivergent, change }) => (
        <label key={key} className="check sync-row">
          <input
            type="checkbox"
            checked={!isDivergent || !excluded.has(key)}
            disabled={!isDivergent}
            onChange={() => toggle(key)}
          />
          <span className="cut">{label}</span>
          <span className="muted">
            {isDivergent ? change : t('properties.typography.syncAligned')}
          </span>
        </label>
      ))}
    </DialogWindow>
  );
}
