/*
 * Lets the user pick a font in a popover and reports it as one string. Presets and project fonts
 * are reported at once, while a system font is first copied by the host and then reported under
 * its path in the project. If the host answers with a conflict, a question takes the place of the
 * list, and the answer repeats the import with a flag added.
 */
import { useState } from 'react';
import { errorText } from '../../../base/error-text.ts';
import { fileNameOf } from '../../../base/file-name.ts';
import type { SystemFontImportRequest } from '../../../bridge/font-operations.ts';
import type { ResourceImportResult } from '../../../bridge/image-operations.ts';
import { useTexts } from '../../i18n/texts.ts';
import { useProjectDir } from '../../preview/use-project-dir.ts';
import { design } from '../../state/design-store.ts';
import { hostApi } from '../../state/host-api.ts';
import { openProjectDir } from '../../state/open-project-dir.ts';
import { ChoiceButtons } from '../choice-buttons.tsx';
import { type FontGroup, useFontGroups } from './font-groups.tsx';
import { FontList, FontSearch } from './font-list.tsx';
import { FontPopover } from './font-popover.tsx';
import { useFontFolder } from './project-fonts.ts';
import { useFontLabel } from './use-font-label.ts';

export interface FontPickerProps {
  /** A font of the tool, or a path below assets/fonts. */
  readonly value: string;
  readonly onChange: (value: string) => void;
  readonly disabled?: boolean;
}

/** Chooses a font file. One of the system becomes a font of the project. */
export function FontPicker({ value, onChange, disabled }: FontPickerProps) {
  return (
    <FontPopover text={useFontLabel(value)} disabled={disabled}>
      {(close) => (
        <FontFiles
          chosen={value}
          onChoose={(font) => {
            // For a system font this runs only after a successful import, so the popover stays
            // open while copying and when an error or a question has to be shown.
            onChange(font);
            close();
          }}
        />
      )}
    </FontPopover>
  );
}

interface FontFilesProps {
  readonly chosen: string;
  readonly onChoose: (value: string) => void;
}

function FontFiles({ chosen, onChoose }: FontFilesProps) {
  const t = useTexts();
  const [search, setSearch] = useState('');
  const [source, setSource] = useState<FontGroup['key']>('preset');
  const { conflict, error, importFont, cancel } = useSystemFontImport(onChoose);
  // Adds files to the design's font assets, from which the user group is built, so they turn up
  // there once the host has answered.
  useFontFolder();
  const groups = useFontGroups(chosen, search);
  const isSearching = search.trim() !== '';
  // A search looks through all groups and drops those without a match or still loading. Without a
  // search only the selected group is shown, even when empty, so that its `emptyText` can appear.
  const shown = groups.filter(({ key, options }) =>
    isSearching ? options?.length : key === source,
  );

  const choose = (font: string, from: FontGroup['key']) =>
    from === 'system' ? void importFont(font) : onChoose(font);

  // Has to stay below the hooks. As the search text and the selected group are state of this
  // component, they are still there when the list returns.
  if (conflict !== undefined) {
    return (
      <FontConflict
        filePath={conflict}
        onAnswer={(answer) => void importFont(conflict, answer)}
        onCancel={cancel}
      />
    );
  }
  return (
    <>
      <FontSearch
        value={search}
        onChange={setSearch}
        matches={shown.flatMap(({ key, options = [] }) =>
          options.map((option) => ({ ...option, from: key })),
        )}
        onChoose={({ value, from }) => choose(value, from)}
      />
      {error && <p className="error">{error}</p>}
      {!isSearching && (
        <ChoiceButtons
          value={source}
          onChange={setSource}
          options={groups.map(({ key, caption }) => ({ value: key, label: caption }))}
        />
      )}
      <div className="font-list">
        {shown.map(({ key, caption, options = [], emptyText }) => (
          <section key={key}>
            {isSearching && <h3 className="popup-caption">{caption}</h3>}
            {options.length === 0 && <p>{emptyText}</p>}
            <FontList options={options} chosen={chosen} onChoose={(font) => choose(font, key)} />
          </section>
        ))}
        {shown.length === 0 && (
          <p>
            {groups.some(({ options }) => !options)
              ? t('properties.systemFonts.loading')
              : t('properties.presetFonts.noSearchResult')}
          </p>
        )}
      </div>
    </>
  );
}

type ConflictAnswer = Pick<SystemFontImportRequest, 'overwrite' | 'renameOnConflict'>;

/** Copies a font of the system into the project, which is the only place that it is used from. */
function useSystemFontImport(onImported: (path: string) => void) {
  const t = useTexts();
  const projectDir = useProjectDir();
  /** The project has another font of that name. */
  const [conflict, setConflict] = useState<string>();
  const [error, setError] = useState('');
  // The first call has no `answer`. After a conflict the same path comes in again with `overwrite`
  // or `renameOnConflict`, which is spread into the request.
  const importFont = async (filePath: string, answer?: ConflictAnswer) => {
    setError('');
    if (!projectDir) return setError(t('resource.projectRequired'));
    const result = await requestImport({ projectDir, filePath, ...answer });
    // Another project may have been opened during the wait. Going on would list the font in a
    // project whose folder didn't receive it.
    if (openProjectDir() !== projectDir) return;
    // Set or cleared by each result, so a success or a plain failure after an answer closes the
    // question. The error text is rendered only beside the list.
    setConflict('conflict' in result ? filePath : undefined);
    if ('error' in result) setError(`${t('resource.importFailed')}: ${result.error}`);
    if (!result.success) return;
    // The asset is added before the path is reported, so that the project already lists the font
    // when a value starts to refer to it.
    design.addFontAsset(result.relativePath);
    onImported(result.relativePath);
  };
  return { conflict, error, importFont, cancel: () => setConflict(undefined) };
}

/**
 * Turns a missing host and a rejected call into a failed result. The callers of `importFont`
 * discard its promise, so a rejection would otherwise go unhandled and the user would see no
 * message.
 */
async function requestImport(request: SystemFontImportRequest): Promise<ResourceImportResult> {
  try {
    return (await hostApi()?.fontImportSystem(request)) ?? { success: false, error: 'no host' };
  } catch (error) {
    return { success: false, error: errorText(error) };
  }
}

/**
 * The answer names no file: `FontFiles` takes the path from `conflict` when it repeats the import.
 */
interface FontConflictProps {
  readonly filePath: string;
  readonly onAnswer: (answer: ConflictAnswer) => void;
  readonly onCancel: () => void;
}

/** Asks what to do about another font of the same name. */
function FontConflict({ filePath, onAnswer, onCancel }: FontConflictProps) {
  const t = useTexts();
  const name = fileNameOf(filePath);
  return (
    <>
      <p>{t('properties.systemFonts.conflictMessage', { name })}</p>
      <button type="button" className="btn" onClick={() => onAnswer({ overwrite: true })}>
        {t('properties.systemFonts.conflictOverwrite')}
      </button>
      <button type="button" className="btn" onClick={() => onAnswer({ renameOnConflict: true })}>
        {t('properties.systemFonts.conflictRename')}
      </button>
      <button type="button" className="btn" onClick={onCancel}>
        {t('common.cancel')}
      </button>
    </>
  );
}
