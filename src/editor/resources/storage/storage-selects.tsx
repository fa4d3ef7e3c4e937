/*
 * Offers the selects for the source, the medium and the address macro of a stored resource, along
 * with the hook that reads the project's media. Each select is controlled: it shows the value it
 * is given and reports a change through onChange. Choices without an id or name of their own, a
 * custom path or the automatic macro, have a marker option inside the select and are undefined
 * outside it.
 */
import type { MacroResource } from '../../../model/macros/macro-def.ts';
import { findResourceDataMacro, isVariantMacro } from '../../../model/macros/macro-lookup.ts';
import { findStorageMedium } from '../../../model/resources/storage-media.ts';
import type { StorageMedium } from '../../../model/resources/storage-medium.ts';
import { useTexts } from '../../i18n/texts.ts';
import { useDesign } from '../../state/use-design.ts';
import { LazySelect } from '../lazy-select.tsx';

// Where an image or a font lies: these selects stand in the tables and editors of both.

export const storageSources = ['direct', 'file', 'virtual'] as const;

/**
 * Derived from the array, so a new source there extends this type, the options of SourceSelect and
 * the filters of the overview together.
 */
export type StorageSource = (typeof storageSources)[number];

export interface SourceSelectProps {
  readonly label: string;
  readonly value: StorageSource;
  readonly onChange: (source: StorageSource) => void;
  readonly disabled?: boolean;
  readonly title?: string;
}

export function SourceSelect({ label, ...props }: SourceSelectProps) {
  const t = useTexts();
  return (
    <LazySelect
      {...props}
      aria-label={label}
      options={storageSources.map((value) => ({
        value,
        label: t(`resource.image.settings.storageSource.${value}`),
      }))}
    />
  );
}

/** Stands for a full path of the user's own, in place of a medium. */
const customMediumOption = '__custom__';

export interface MediumSelectProps {
  readonly label: string;
  /** None: a custom path. */
  readonly value: string | undefined;
  readonly onChange: (mediumId: string | undefined) => void;
}

/**
 * Lists the project's media, then the custom path. An id that no longer matches a medium gets an
 * option of its own, so the select can still show what is stored.
 */
export function MediumSelect({ value, onChange, label }: MediumSelectProps) {
  const t = useTexts();
  const media = useStorageMedia();
  // Mapping makes a new array, so the pushes below leave the project's media untouched.
  const options = media.map((medium) => ({ value: medium.id, label: mediumLabel(medium) }));
  if (value && !findStorageMedium(media, value)) {
    options.push({ value, label: t('resource.image.settings.storageMediumMissing') });
  }
  options.push({
    value: customMediumOption,
    label: t('resource.image.settings.storageMediumCustom'),
  });
  return (
    <LazySelect
      aria-label={label}
      value={value || customMediumOption}
      options={options}
      onChange={(id) => onChange(id === customMediumOption ? undefined : id)}
    />
  );
}

/** "SD card (S:)" */
export const mediumLabel = ({ name, letter }: StorageMedium): string => `${name} (${letter}:)`;

/**
 * Gives an empty list without a project, so callers need no check of their own.
 */
export function useStorageMedia(): readonly StorageMedium[] {
  return useDesign(({ kzProject }) => kzProject?.storageMedia) ?? none;
}

/** Stands for the macro that the tool makes for the resource. */
const autoMacroOption = '__auto__';

export interface AddressMacroSelectProps {
  readonly label: string;
  /** None: the macro that the tool makes. */
  readonly value: string | undefined;
  readonly onChange: (macro: string | undefined) => void;
  readonly resource: MacroResource;
}

/**
 * A blank or missing value shows the automatic macro, labelled with its name once that macro is
 * found and as pending until then.
 */
export function AddressMacroSelect({ label, value, onChange, resource }: AddressMacroSelectProps) {
  const t = useTexts();
  const macros = useDesign(({ kzProject }) => kzProject?.macros) ?? none;
  const { type, ref, variant } = resource;
  // A variant's macro is matched by reference and variant together; otherwise the lookup goes by
  // type and reference.
  const autoMacro = variant
    ? macros.find((macro) => macro.resource?.ref === ref && macro.resource.variant === variant)
        ?.name
    : findResourceDataMacro(macros, type, ref);
  // Offers user macros and those whose name ends in _DATA: LOGO_DATA passes whatever its kind,
  // LOGO_SIZE only as a user macro. Macros of variants are dropped in either case.
  const names = macros
    .filter((macro) => macro.kind === 'user' || /_DATA$/.test(macro.name))
    .filter((macro) => !isVariantMacro(macro))
    .map(({ name }) => name);
  return (
    <LazySelect
      aria-label={label}
      value={value?.trim() || autoMacroOption}
      options={[
        {
          value: autoMacroOption,
          label: autoMacro
            ? t('properties.typography.vectorMacroAuto', { name: autoMacro })
            : t('properties.typography.vectorMacroAutoPending'),
          title: autoMacro ?? label,
        },
        ...names.map((name) => ({ value: name, label: name })),
      ]}
      onChange={(name) => onChange(name === autoMacroOption ? undefined : name)}
    />
  );
}

/**
 * One shared array, so the fallback keeps the same reference from render to render.
 */
const none: readonly never[] = [];
