/*
 * Edits one variant of a typography: its font, size, storage as bitmap or vector, and characters.
 * The fields build patches, and `patch` sends them to the design store under the typography's id
 * and the variant's language. The edited values come back through the props, so no copy of them is
 * kept here. The ways in which the font is already used are gathered once and serve both the
 * switch to vector and the row for reuse.
 */
import { useState } from 'react';
import { isMissingFontFile } from '../../../model/resources/missing-font-files.ts';
import { isPrebuiltFont } from '../../../model/typographies/prebuilt-font.ts';
import { isPresetFont } from '../../../model/typographies/preset-fonts.ts';
import type { Typography, TypographyVariant } from '../../../model/typographies/typography.ts';
import {
  hasVectorFields,
  isVectorVariant,
  sameVectorSettings,
  vectorRenderFields,
} from '../../../model/typographies/vector-settings.ts';
import { ChoiceButtons } from '../../controls/choice-buttons.tsx';
import { FontPicker } from '../../controls/fonts/font-picker.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Select } from '../../controls/select.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import { CharsetFields } from './charset-fields.tsx';
import { defaultBpp, fontChange, fontSetups, vectorChange } from './font-setups.ts';
import { FontSyncHint } from './font-sync.tsx';
import { TypographySizeRow } from './typography-size-row.tsx';
import { useLanguageName } from './variant-tabs.tsx';
import { useSetupLabel, VectorSourceFields } from './vector-source-fields.tsx';

export interface TypographyVariantEditorProps {
  readonly typography: Typography;
  readonly variant: TypographyVariant;
  readonly typographies: readonly Typography[];
}

/**
 * Takes only the fields to change. `renderMode: undefined` is given on purpose: it is how a vector
 * variant is turned back into a bitmap one.
 */
export type PatchVariant = (patch: Partial<TypographyVariant>) => void;

/** Give it the typography and language as its `key`. */
export function TypographyVariantEditor(props: TypographyVariantEditorProps) {
  // The `key` matters because of the sync hint below, whose state belongs to one variant. A new
  // key mounts a new editor, so a hint raised for one language does not show up under the next.
  const { typography, variant, typographies } = props;
  const t = useTexts();
  const languageName = useLanguageName();
  // After a change of how a font is stored, the other styles of the font may want to follow.
  const [offersSync, setOffersSync] = useState(false);
  // A variant may store no bit depth; the default then stands in, here and in the reuse row.
  const { language, fontFile, bpp = defaultBpp } = variant;
  const self = { id: typography.id, language };
  const setups = fontSetups(typographies, variant, self);
  const isVector = isVectorVariant(variant);
  // Without a project the font does not count as missing.
  const isMissing = useDesign(
    ({ kzProject }) => kzProject !== null && isMissingFontFile(fontFile, kzProject),
  );
  const patch: PatchVariant = (fields) => {
    design.updateTypographyVariant(typography.id, language, fields);
    // Judged by the patch, not by the variant, so the hint is raised by the change itself. It then
    // stays until `onDone`, whatever is edited in between.
    if (hasVectorFields(fields)) setOffersSync(true);
  };
  // Vector is offered only for fonts that are not prebuilt, and the bit depth only while the
  // variant is a bitmap.
  return (
    <div className="variant-editor">
      <p className="hint">
        {t('properties.typography.scopeHint', { name: languageName(language) })}
      </p>
      <PropertyRow label={t('properties.typography.font')}>
        <FontPicker
          value={fontFile}
          onChange={(font) => patch(fontChange(typographies, variant, self, font))}
        />
      </PropertyRow>
      {isMissing && (
        <p className="row-note error">
          {t('properties.typography.fontMissing', { files: fontFile })}
        </p>
      )}
      {!isPresetFont(fontFile) && (
        <p className="row-note">{t('properties.typography.licenseSelfCheck')}</p>
      )}
      <TypographySizeRow size={variant.size} onChange={(size) => patch({ size })} />
      <PropertyRow label={t('properties.typography.type')}>
        <ChoiceButtons
          value={isVector ? 'vector' : 'bitmap'}
          options={[
            { value: 'bitmap', label: t('properties.typography.bitmap') },
            ...(isPrebuiltFont(fontFile)
              ? []
              : [{ value: 'vector', label: t('properties.typography.vector') } as const]),
          ]}
          onChange={(type) => {
            // Choosing the type that is already set must change nothing, as the next line looks
            // only at the old type and would switch to the other one. A bitmap variant that gets
            // `bitmap` compares false with false and stops here.
            if ((type === 'vector') === isVector) return;
            // `isVector` is still the old type: a vector variant loses its render mode, while a
            // bitmap one gets the fields that `vectorChange` works out from the known setups.
            patch(isVector ? { renderMode: undefined } : vectorChange(variant, setups));
          }}
        />
        {!isVector && (
          <span className="bpp">
            <span className="field-label">{t('properties.typography.bpp')}</span>
            <Select
              aria-label={t('properties.typography.bpp')}
              value={String(bpp)}
              options={['1', '2', '4', '8'].map((value) => ({ value, label: value }))}
              onChange={(value) => patch({ bpp: Number(value) })}
            />
          </span>
        )}
      </PropertyRow>
      <ReuseRow variant={variant} setups={setups} onPatch={patch} />
      {isVector && <VectorSourceFields variant={variant} onPatch={patch} />}
      {offersSync && <FontSyncHint {...props} onDone={() => setOffersSync(false)} />}
      <CharsetFields typography={typography} variant={variant} onPatch={patch} />
    </div>
  );
}

interface ReuseRowProps {
  readonly variant: TypographyVariant;
  /**
   * Bitmap setups are told apart by bit depth alone, vector ones by their settings.
   */
  readonly setups: ReturnType<typeof fontSetups>;
  readonly onPatch: PatchVariant;
}

/** Only there when the font is used in more than one way. */
function ReuseRow({ variant, setups: { bpps, vectors }, onPatch }: ReuseRowProps) {
  const t = useTexts();
  const setupLabel = useSetupLabel(variant.fontFile);
  const count = bpps.length + vectors.length;
  // One bit depth and one vector setup make 2, enough for a choice. The check stands after the
  // hooks, since React needs them to run in the same order on each render.
  if (count < 2) return null;
  // The prefix keeps the two kinds apart: bit depth 1 is `bitmap:1`, while the second vector setup
  // is `vector:1`. That index is only a position in the present list, so it should not be stored.
  // Each option carries the patch that applies it.
  const options = [
    ...bpps.map((bpp) => ({
      value: `bitmap:${bpp}`,
      label: `${t('properties.typography.bitmap')} · ${t('properties.typography.bpp')} ${bpp}`,
      patch: { renderMode: undefined, bpp },
      isCurrent: !isVectorVariant(variant) && bpp === (variant.bpp ?? defaultBpp),
    })),
    ...vectors.map((setup, index) => ({
      value: `vector:${index}`,
      label: `${t('properties.typography.vector')} · ${setupLabel(setup)}`,
      patch: vectorRenderFields(setup),
      isCurrent: isVectorVariant(variant) && sameVectorSettings(setup, variant),
    })),
  ];
  return (
    <PropertyRow label={t('properties.typography.vectorReuse')}>
      <Select
        value={options.find(({ isCurrent }) => isCurrent)?.value ?? ''}
        placeholder={t('properties.typography.vectorReusePlaceholder', { count })}
        options={options}
        onChange={(value) => {
          // The select hands back only the value, so the patch is found through it. An unknown
          // value changes nothing.
          const chosen = options.find((option) => option.value === value);
          if (chosen) onPatch(chosen.patch);
        }}
      />
    </PropertyRow>
  );
}
