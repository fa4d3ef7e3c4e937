import { findResourceDataMacro } from '../../../model/macros/macro-lookup.ts';
import { isValidMacroValue } from '../../../model/macros/macro-rules.ts';
import { findStorageMedium, storageFullPath } from '../../../model/resources/storage-media.ts';
import { defaultFontFilePath } from '../../../model/resources/storage-paths.ts';
import type { TypographyVariant } from '../../../model/typographies/typography.ts';
import { applyVectorStorageEdit } from '../../../model/typographies/vector-storage-edits.ts';
import { PropertyRow } from '../../controls/property-row.tsx';
import { TextField } from '../../controls/text-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import {
  AddressMacroSelect,
  MediumSelect,
  SourceSelect,
  useStorageMedia,
} from '../storage/storage-selects.tsx';
import type { PatchVariant } from './typography-variant-editor.tsx';

interface VectorFieldsProps {
  readonly variant: TypographyVariant;
  readonly onPatch: PatchVariant;
}

/** Where a vector font lies in the product. */
export function VectorSourceFields({ variant, onPatch }: VectorFieldsProps) {
  const t = useTexts();
  const media = useStorageMedia();
  const { vectorSource: source = 'direct', vectorFullFont } = variant;
  const label = t('properties.typography.vectorSource');
  return (
    <>
      <PropertyRow label={label}>
        <SourceSelect
          label={label}
          value={source}
          onChange={(next) => onPatch(applyVectorStorageEdit(variant, { source: next }, media))}
        />
      </PropertyRow>
      {source !== 'file' && (
        <p className="row-note">{t(`properties.typography.vectorSourceHint.${source}`)}</p>
      )}
      {source === 'file' && <FontFileRows variant={variant} onPatch={onPatch} />}
      {source === 'virtual' && <FontAddressRows variant={variant} onPatch={onPatch} />}
      <label className="check row-check">
        <input
          type="checkbox"
          checked={vectorFullFont === true}
          onChange={({ target }) => onPatch({ vectorFullFont: target.checked || undefined })}
        />
        {t('properties.typography.vectorFullFont')}
      </label>
    </>
  );
}

function FontFileRows({ variant, onPatch }: VectorFieldsProps) {
  const t = useTexts();
  const media = useStorageMedia();
  const { fontFile, vectorMedia, vectorPath = '' } = variant;
  const medium = findStorageMedium(media, vectorMedia);
  const defaultPath = defaultFontFilePath(fontFile);
  const name = fontFileName(fontFile);
  const label = t('properties.typography.vectorMedium');
  return (
    <>
      <PropertyRow label={label}>
        <MediumSelect
          label={label}
          value={vectorMedia}
          onChange={(id) => onPatch(applyVectorStorageEdit(variant, { media: id }))}
        />
      </PropertyRow>
      {media.length === 0 && (
        <p className="row-note">{t('properties.typography.vectorNoMedium')}</p>
      )}
      <PropertyRow label={t('properties.typography.vectorPath')}>
        <TextField
          value={vectorPath}
          placeholder={
            vectorMedia ? defaultPath : t('properties.typography.vectorPathPlaceholder', { name })
          }
          onCommit={(path) => onPatch(applyVectorStorageEdit(variant, { path }))}
        />
      </PropertyRow>
      {medium && (
        <PropertyRow label={t('properties.typography.vectorFinalPath')}>
          <code className="cut">{storageFullPath(medium, vectorPath.trim() || defaultPath)}</code>
        </PropertyRow>
      )}
    </>
  );
}

function FontAddressRows({ variant, onPatch }: VectorFieldsProps) {
  const t = useTexts();
  const { fontFile, vectorMacro } = variant;
  const macros = useDesign(({ kzProject }) => kzProject?.macros) ?? none;
  const name = vectorMacro?.trim() || findResourceDataMacro(macros, 'font', fontFile);
  const index = macros.findIndex((macro) => macro.name === name);
  const macro = macros[index];
  const isInvalid = macro && !isValidMacroValue(macro.value.trim(), macro.kind);
  const label = t('properties.typography.vectorMacro');
  return (
    <>
      <PropertyRow label={label}>
        <AddressMacroSelect
          label={label}
          resource={{ type: 'font', ref: fontFile }}
          value={vectorMacro}
          onChange={(next) => onPatch(applyVectorStorageEdit(variant, { macro: next }))}
        />
      </PropertyRow>
      {macro && (
        <PropertyRow label={t('properties.typography.vectorMacroValue')}>
          <TextField
            key={macro.name}
            value={macro.value}
            placeholder={t('macroPanel.valuePlaceholderSystem')}
            isInvalid={isInvalid}
            onCommit={(text) => design.updateMacro(index, { value: text.trim() })}
          />
        </PropertyRow>
      )}
      {isInvalid && <p className="row-note error">{t('macroPanel.issue.value-invalid')}</p>}
    </>
  );
}

/** In a few words, how another style stores the same font. */
export function useSetupLabel(fontFile: string): (setup: TypographyVariant) => string {
  const t = useTexts();
  const media = useStorageMedia();
  const macros = useDesign(({ kzProject }) => kzProject?.macros) ?? none;
  return ({ vectorSource: source = 'direct', vectorMedia, vectorPath, vectorMacro }) => {
    const label = t(`properties.typography.vectorSourceOption.${source}`);
    if (source === 'direct') return label;
    if (source === 'virtual') {
      const macro = vectorMacro?.trim() || findResourceDataMacro(macros, 'font', fontFile);
      return macro ? `${label} · ${macro}` : label;
    }
    const medium = findStorageMedium(media, vectorMedia);
    return `${label} · ${medium ? `${medium.letter}:` : ''}${vectorPath?.trim() || fontFileName(fontFile)}`;
  };
}

/** The name of a font's file, also of a font that ships with the tool. */
const fontFileName = (fontFile: string): string => fontFile.replace(/^.*[/\\:]/, '');

const none: readonly never[] = [];
