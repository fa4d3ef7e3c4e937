/*
 * Shows the alias names of fonts and images in two tables, with the generated file that belongs to
 * each name. The aliases arrive already filtered by the search; the files are found here by asking
 * the host for a code preview and mapping its result by alias. The lookup runs again, after a
 * pause, when the project, the image settings or the project path change. Until a file is known,
 * its cell shows a dash.
 */
import { Copy } from 'lucide-react';
import { useEffect, useRef, useState } from 'react';
import { fileNameOf } from '../../base/file-name.ts';
import type { MacroResource } from '../../model/macros/macro-def.ts';
import { mapAliasSourceFiles, type ResourceAlias } from '../../model/macros/resource-aliases.ts';
import { CollapsibleSection } from '../controls/collapsible-section.tsx';
import { DataTable } from '../controls/data-table.tsx';
import { IconButton } from '../controls/icon-button.tsx';
import type { ColumnWidths } from '../controls/use-column-widths.ts';
import { useTexts } from '../i18n/texts.ts';
import { designStore } from '../state/design-store.ts';
import { hostApi } from '../state/host-api.ts';
import { previewRequestFromState } from '../state/snapshots.ts';
import { useDesign } from '../state/use-design.ts';

export interface MacroAliasTablesProps {
  readonly aliases: readonly ResourceAlias[];
  readonly widths: ColumnWidths;
  readonly search: string;
}

/** The names of fonts and images, with the generated file that defines what each stands for. */
export function MacroAliasTables({ aliases, ...table }: MacroAliasTablesProps) {
  const t = useTexts();
  // Looked up once here, so that both tables share one preview request.
  const files = useAliasSourceFiles();
  return (
    <div className="macro-aliases">
      {(['font', 'image'] as const).map((kind) => {
        const ofKind = aliases.filter((alias) => alias.kind === kind);
        return (
          <CollapsibleSection
            key={kind}
            title={t(`macroPanel.aliasGroup.${kind}`, { count: ofKind.length })}
          >
            <MacroAliasTable {...table} kind={kind} aliases={ofKind} files={files} />
          </CollapsibleSection>
        );
      })}
    </div>
  );
}

interface MacroAliasTableProps extends MacroAliasTablesProps {
  readonly kind: MacroResource['type'];
  readonly files: AliasSourceFiles;
}

function MacroAliasTable({ kind, aliases, widths, search, files }: MacroAliasTableProps) {
  const t = useTexts();
  const cellsOf = ({ name, source }: ResourceAlias) => {
    // Undefined until the lookup has answered, and for a name it found no file for. The cell then
    // shows a dash, and its title says why.
    const path = files.get(name);
    const label = `${t(`macroPanel.aliasKind.${kind}`)}: ${source}`;
    return [
      <IconButton
        label={t('macroPanel.aliasCopy')}
        className="small"
        onClick={() => void navigator.clipboard.writeText(name)}
      >
        <Copy size={14} />
      </IconButton>,
      <code className="cut" title={name}>
        {name}
      </code>,
      <span className="cut" title={label}>
        {label}
      </span>,
      <span className="cut" title={path ?? t('macroPanel.aliasCFileNone')}>
        {path ? fileNameOf(path) : '—'}
      </span>,
    ];
  };
  return (
    <DataTable
      label={t(`macroPanel.aliasKind.${kind}`)}
      columns={[
        { key: 'copy', width: 40 },
        {
          key: 'name',
          width: '30fr',
          isResizable: true,
          header: t('macroPanel.aliasColumn.name'),
        },
        {
          key: 'source',
          width: '35fr',
          isResizable: true,
          header: t('macroPanel.aliasColumn.source'),
        },
        {
          key: 'file',
          width: '35fr',
          isResizable: true,
          isFilling: true,
          header: t('macroPanel.aliasColumn.cFile'),
        },
      ]}
      widths={widths}
      search={search}
      rowCount={aliases.length}
      rowAt={(index) => {
        const alias = aliases[index];
        return alias && { key: alias.name + alias.source, cells: cellsOf(alias) };
      }}
      emptyText={t(search.trim() ? 'macroPanel.searchEmpty' : `macroPanel.aliasEmpty.${kind}`)}
    />
  );
}

/** By alias: the path of the generated file. */
type AliasSourceFiles = ReturnType<typeof mapAliasSourceFiles>;

const aliasPreviewDebounceMs = 800;

/**
 * Shared by the empty results. Setting it again passes the same reference, so React has no new
 * state to draw.
 */
const noFiles: AliasSourceFiles = new Map();

/** Generates the code in memory to find them, and again when the design has changed. */
function useAliasSourceFiles(): AliasSourceFiles {
  const [files, setFiles] = useState(noFiles);
  // Lets the first lookup start without the pause. It is cleared when a lookup runs, not when one
  // is scheduled, so a change that cancels the first timer still gets a delay of 0.
  const isFirst = useRef(true);
  const project = useDesign((state) => state.kzProject);
  const imageSettings = useDesign((state) => state.imageSettingsMap);
  const filePath = useDesign((state) => state.projectFilePath);
  useEffect(() => {
    // Belongs to this run of the effect. A preview that answers after a later change or after
    // unmounting finds it false and is dropped, so an old result cannot replace a newer one.
    let isCurrent = true;
    const find = async () => {
      isFirst.current = false;
      // A failed preview counts as no files, which also takes away the paths found before.
      const found = await findSourceFiles().catch(() => noFiles);
      if (isCurrent) setFiles(found);
    };
    // Later changes restart the wait: with changes at 0, 300 and 600 ms there is one lookup, at
    // 1400 ms.
    const timer = setTimeout(() => void find(), isFirst.current ? 0 : aliasPreviewDebounceMs);
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [project, imageSettings, filePath]);
  return files;
}

async function findSourceFiles(): Promise<AliasSourceFiles> {
  // Without a request or a host there is no preview to map, and the answer is the empty map.
  const request = previewRequestFromState(designStore.getState());
  const files = request && (await hostApi()?.codegenPreview(request));
  return files ? mapAliasSourceFiles(files) : noFiles;
}
