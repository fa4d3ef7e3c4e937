/*
 * Builds the controls that edit one image's settings in a table row. useSettingCells reads the
 * texts, colour depth and LVGL version for the whole table and returns a function that makes the
 * cells of a single file. Most controls send a patch with just their own field to
 * changeImageSettings, while storage has a cell component that saves by itself. A control that
 * doesn't apply is disabled and explained in its tooltip, not left out, so cells stay under their
 * headers. The reference name is typed text, so it is checked and committed when the field is
 * left.
 */
import { type ReactNode, useState } from 'react';
import type { ResourceFile } from '../../../bridge/image-operations.ts';
import { resolveLvglVersion } from '../../../model/lvgl/versions.ts';
import { imageAliasName, isValidReferenceName } from '../../../model/macros/alias-names.ts';
import {
  type DitherAlgorithm,
  ditherAlgorithms,
  imageColorFormats,
  type ImageCompression,
  imageCompressions,
  imageRotations,
  type ImageSettings,
  isGifPath,
} from '../../../model/resources/image-settings.ts';
import { Input } from '../../controls/text-fields.tsx';
import { useCommitOnBlur } from '../../controls/use-commit-on-blur.ts';
import { useTexts } from '../../i18n/texts.ts';
import { changeImageSettings } from '../../state/image-settings-changes.ts';
import { useDesign } from '../../state/use-design.ts';
import { LazySelect } from '../lazy-select.tsx';
import { imageColorFormatNames } from './image-format-names.ts';
import { ImageStorageCell } from './image-storage-cell.tsx';
import { ImageSize } from './thumbnail.tsx';

/** The columns for settings: the text of the header, and the width. */
export const settingColumns = [
  ['colSize', 130],
  ['colStorage', 220],
  ['colorFormat', 150],
  ['compression', 110],
  ['ditherAlgorithm', 190],
  ['alphaDither', 90],
  ['rotation', 110],
  ['colReferenceName', 200],
] as const;

/**
 * Gives one node per entry of settingColumns, in the same order.
 */
type CellsOf = (file: ResourceFile, settings: ImageSettings) => readonly ReactNode[];

/** The cells of the setting columns. */
export function useSettingCells(): CellsOf {
  // All hooks are called here, because the returned function runs once per row and must not call
  // any.
  const t = useTexts();
  // Without a project the depth counts as 32, at which only indexed images can be dithered.
  const colorDepth = useDesign(({ kzProject }) => kzProject?.display.colorDepth ?? 32);
  const lvglVersion = useDesign(({ kzProject }) => kzProject?.lvglVersion);
  const formatNames = imageColorFormatNames(
    colorDepth,
    resolveLvglVersion(lvglVersion).major === 9,
    {
      INDEXED_8BIT: t('resource.image.v9IndexedLabels.INDEXED_8BIT'),
      INDEXED_8BIT_ALPHA: t('resource.image.v9IndexedLabels.INDEXED_8BIT_ALPHA'),
    },
  );
  // Takes a column key, so a control is announced with the same text as its column header.
  const text = (key: (typeof settingColumns)[number][0]) => t(`resource.image.settings.${key}`);
  return (file, settings) => {
    const { relativePath: path } = file;
    const { colorFormat, compression, ditherAlgorithm, alphaDither, rotation } = settings;
    const isGif = isGifPath(path);
    const gifHint = isGif ? t('resource.image.settings.gifDisabledHint') : undefined;
    // The prefix covers both indexed formats, with and without alpha.
    const isIndexed = colorFormat.startsWith('INDEXED');
    // At 16 bits each format can be dithered, at other depths only the indexed ones: TRUE_COLOR at
    // 32 bits has the select disabled.
    const canDither = !isGif && (isIndexed || colorDepth === 16);
    // Unlike the dithering above, this doesn't depend on the colour depth.
    const canDitherAlpha = !isGif && colorFormat === 'INDEXED_8BIT_ALPHA';
    // The patch names only the fields that change, so a control doesn't write back the values of
    // the others.
    const change = (patch: Partial<ImageSettings>) =>
      void changeImageSettings([{ relativePath: path, settings: patch }]);
    // The order must match settingColumns. Rotation passes through its select as a string and is
    // found again among imageRotations to get the number back. The path as key gives the reference
    // name field new state when the row shows another image, so neither typed text nor a refusal
    // carries over, and an emptied name is stored as undefined.
    return [
      <ImageSize file={file} />,
      <ImageStorageCell path={path} storage={settings.storage} />,
      <LazySelect
        aria-label={text('colorFormat')}
        value={colorFormat}
        disabled={isGif}
        title={gifHint}
        options={imageColorFormats.map((value) => ({
          value,
          label: formatNames[value],
          title: t(`resource.image.formats.${value}`),
        }))}
        onChange={(value) =>
          // Palettes of 16 colours are a compression of indexed images.
          change(
            compression === 'L4' && !value.startsWith('INDEXED')
              ? { colorFormat: value, compression: 'NONE' }
              : { colorFormat: value },
          )
        }
      />,
      <LazySelect
        aria-label={text('compression')}
        value={compression}
        disabled={isGif}
        title={gifHint}
        options={imageCompressions
          .filter((value) => isIndexed || value !== 'L4')
          .map((value) => ({
            value,
            label: t(`resource.image.settings.${compressionTexts[value]}`),
            title:
              value === 'NONE'
                ? undefined
                : t(`resource.image.settings.${compressionTexts[value]}Hint`),
          }))}
        onChange={(value) => change({ compression: value })}
      />,
      <LazySelect
        aria-label={text('ditherAlgorithm')}
        value={ditherAlgorithm}
        disabled={!canDither}
        title={canDither ? undefined : (gifHint ?? t('resource.image.settings.ditherDisabledHint'))}
        options={ditherAlgorithms.map((value) => ({
          value,
          label: t(`resource.image.settings.${ditherTexts[value]}`),
        }))}
        onChange={(value) => change({ ditherAlgorithm: value })}
      />,
      <input
        type="checkbox"
        aria-label={text('alphaDither')}
        checked={alphaDither}
        disabled={!canDitherAlpha}
        title={
          canDitherAlpha
            ? undefined
            : (gifHint ?? t('resource.image.settings.alphaDitherDisabledHint'))
        }
        onChange={({ target }) => change({ alphaDither: target.checked })}
      />,
      <LazySelect
        aria-label={text('rotation')}
        value={String(rotation)}
        disabled={isGif}
        title={gifHint}
        options={imageRotations.map((degrees) => ({
          value: String(degrees),
          label: `${degrees}°`,
        }))}
        onChange={(value) =>
          change({ rotation: imageRotations.find((degrees) => String(degrees) === value) })
        }
      />,
      <ReferenceNameField
        key={path}
        value={settings.referenceName ?? ''}
        disabled={isGif}
        onCommit={(referenceName) => change({ referenceName: referenceName || undefined })}
      />,
    ];
  };
}

/**
 * Middle parts of the text keys; adding "Hint" gives the key of the tooltip, which NONE doesn't
 * have. The satisfies clause makes a compression without an entry a type error.
 */
const compressionTexts = {
  NONE: 'compressionNone',
  L4: 'compressionL4',
  RLE: 'compressionRle',
} as const satisfies Record<ImageCompression, string>;

/**
 * As above, a dithering algorithm without an entry here doesn't compile.
 */
const ditherTexts = {
  NONE: 'ditherNone',
  FLOYD_STEINBERG: 'ditherFloydSteinberg',
  JARVIS_JUDICE_NINKE: 'ditherJarvisJudiceNinke',
  STUCKI: 'ditherStucki',
  ORDERED: 'ditherOrdered',
} as const satisfies Record<DitherAlgorithm, string>;

interface ReferenceNameFieldProps {
  /** Empty: custom code knows the image by its file name. */
  readonly value: string;
  readonly disabled: boolean;
  /**
   * Receives the trimmed name, and only when it is valid and differs from the present value.
   */
  readonly onCommit: (name: string) => void;
}

/** When a name that can't stand in C is left, the stored one comes back, and the reason stays. */
function ReferenceNameField({ value, disabled, onCommit }: ReferenceNameFieldProps) {
  const t = useTexts();
  // Has to be remembered apart from the text: once the stored name is back the text is valid
  // again, and the reason for the refusal would vanish with it.
  const [isRefused, setRefused] = useState(false);
  const editing = useCommitOnBlur(value, (text) => {
    const name = text.trim();
    // Set on each commit, so a valid name also clears an earlier refusal.
    setRefused(!isValidReferenceName(name));
    if (!isValidReferenceName(name)) return false;
    if (name !== value) onCommit(name);
    // True only if a new name was handed on. With "logo" stored, leaving "logo " trims to the same
    // name and commits nothing.
    return name !== value;
  });
  // Checks the text as it is typed, trimmed as on commit, so the warning shows before the field is
  // left. A remembered refusal adds to it only while the text equals the stored value; typing
  // anything else hides it.
  const isValid = isValidReferenceName(editing.value.trim());
  const rule = t('resource.image.settings.referenceNameInvalid');
  // Follows the typed text, so the resulting name can be seen before it is committed.
  const alias = imageAliasName(editing.value);
  return (
    <div className="reference-name">
      <span className="reference-name-entry">
        <small className="muted">UI_IMAGE_</small>
        <Input
          {...editing}
          aria-label={t('resource.image.settings.colReferenceName')}
          placeholder={t('resource.image.settings.referenceNamePlaceholder')}
          title={isValid ? undefined : rule}
          aria-invalid={!isValid}
          disabled={disabled}
        />
      </span>
      {(!isValid || (isRefused && editing.value === value)) && (
        <small className="error">{rule}</small>
      )}
      {alias && <code className="cut">{alias}</code>}
    </div>
  );
}
