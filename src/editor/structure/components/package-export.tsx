import { TriangleAlert } from 'lucide-react';
import { useMemo, useState } from 'react';
import { fileNameOf } from '../../../base/file-name.ts';
import { toggled } from '../../../base/lists.ts';
import type { ComponentDef } from '../../../model/components/component-def.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { ConfirmButtons } from '../../controls/confirm-buttons.tsx';
import { DialogFrame } from '../../controls/dialog-frame.tsx';
import { useFontMeta } from '../../controls/fonts/project-fonts.ts';
import { SuccessWindow } from '../../controls/success-window.tsx';
import { ComponentIcon } from '../../controls/widget-type-icon.tsx';
import { type Lookup, useTexts } from '../../i18n/texts.ts';
import { type ComponentExportResult, exportComponents } from '../../state/component-export.ts';
import { designStore } from '../../state/design-store.ts';
import { buildComponentPackage } from '../../state/packages/build-component-package.ts';
import { exportComponentPackages } from '../../state/packages/export-component-packages.ts';
import './packages.css';

export interface PackageExportProps {
  readonly project: ProjectDocument;
  /** The components that are ticked at first. */
  readonly initialIds: readonly string[];
  readonly onClose: () => void;
}

/** Lets the user choose components, writes them into package files and tells where they are. */
export function PackageExport({ project, initialIds, onClose }: PackageExportProps) {
  const t = useTexts();
  const [isBusy, setIsBusy] = useState(false);
  const [result, setResult] = useState<Exported>();
  const write = async (ids: readonly string[]) => {
    setIsBusy(true);
    const answer = await exportComponents(designStore, exportComponentPackages, ids);
    setIsBusy(false);
    // After a failure, which is in the log, the user can try another place.
    if (answer.ok) setResult(answer);
  };
  if (!result)
    return <ExportDialog {...{ project, initialIds, isBusy, onClose }} onExport={write} />;
  const { files, directory } = result;
  return (
    <SuccessWindow
      title={t('component.package.exportSuccessTitle')}
      message={t('component.package.exportSuccessMessage', { count: files.length })}
      pathLabel={t(`component.package.${directory ? 'exportedDirectory' : 'exportedFilePath'}`)}
      path={files[0]?.filePath}
      displayPath={directory}
      fileNames={directory ? files.map(({ filePath }) => fileNameOf(filePath)) : []}
      warnings={listWarnings(result, t)}
      openFolderLabel={t('component.package.openExportFolder')}
      onClose={onClose}
    />
  );
}

type Exported = Extract<ComponentExportResult, { ok: true }>;

function listWarnings({ files, failed, directory }: Exported, t: Lookup): readonly string[] {
  return [
    ...files.flatMap(({ name, missingImages, missingFonts }) => {
      const texts = [
        ['component.package.exportMissingImagesWarning', missingImages],
        ['component.package.exportMissingFontsWarning', missingFonts],
      ] as const;
      return texts
        .filter(([, missing]) => missing.length > 0)
        .map(([key, missing]) => {
          const paths = `${directory ? `${name}: ` : ''}${missing.join(', ')}`;
          return t(key, { count: missing.length, paths });
        });
    }),
    ...failed.map((failure) => t('component.package.exportFailedWarning', failure)),
  ];
}

interface ExportDialogProps extends PackageExportProps {
  readonly isBusy: boolean;
  readonly onExport: (ids: readonly string[]) => void;
}

const none: readonly never[] = [];

function ExportDialog({ project, initialIds, isBusy, onExport, onClose }: ExportDialogProps) {
  const t = useTexts();
  const { components = none } = project;
  const [ticked, setTicked] = useState<ReadonlySet<string>>(() => new Set(initialIds));
  const ids = components.map(({ id }) => id).filter((id) => ticked.has(id));
  const isAll = ids.length === components.length;
  const toggle = (id: string) => setTicked(toggled(ticked, id));
  return (
    <DialogFrame
      heading={t('component.package.exportTitle')}
      subtext={t('component.package.exportHint')}
      maxWidth={520}
      onCancel={() => !isBusy && onClose()}
      footer={
        <ConfirmButtons
          onCancel={onClose}
          onConfirm={() => onExport(ids)}
          canConfirm={ids.length > 0}
          isBusy={isBusy}
        >
          {t(`component.package.${isBusy ? 'exporting' : 'exportConfirm'}`)}
        </ConfirmButtons>
      }
    >
      {components.length === 0 ? (
        <p className="muted">{t('component.package.exportEmpty')}</p>
      ) : (
        <>
          <div className="package-choice">
            <label className="check">
              <input
                type="checkbox"
                checked={isAll}
                onChange={() => setTicked(new Set(isAll ? [] : components.map(({ id }) => id)))}
              />
              {t('component.package.exportSelectAll')}
            </label>
            <span className="muted">
              {t('component.package.exportSelected', {
                count: ids.length,
                total: components.length,
              })}
            </span>
          </div>
          <div className="package-components">
            {components.map((component) => (
              <ComponentChoice
                key={component.id}
                component={component}
                isTicked={ticked.has(component.id)}
                onToggle={() => toggle(component.id)}
              />
            ))}
          </div>
          <p className="muted">
            {ids.length > 1
              ? t('component.package.exportMultiHint', { count: ids.length })
              : t('component.package.exportSingleHint')}
          </p>
          <FontNotes project={project} ids={ids} />
        </>
      )}
    </DialogFrame>
  );
}

interface ComponentChoiceProps {
  readonly component: ComponentDef;
  readonly isTicked: boolean;
  readonly onToggle: () => void;
}

function ComponentChoice({ component: { name, w, h }, isTicked, onToggle }: ComponentChoiceProps) {
  const t = useTexts();
  return (
    <label className="package-component">
      <input type="checkbox" checked={isTicked} onChange={onToggle} />
      <ComponentIcon />
      <span className="cut" title={name}>
        {name}
      </span>
      <span className="muted">{t('component.package.size', { w, h })}</span>
    </label>
  );
}

/** Font files may not be free to pass on. */
function FontNotes({ project, ids }: { project: ProjectDocument; ids: readonly string[] }) {
  const t = useTexts();
  const meta = useFontMeta();
  const chosen = ids.join();
  const fonts = useMemo(() => {
    const content = buildComponentPackage(project, {}, chosen.split(','), { now: '' });
    return content?.manifest.dependencies.fonts.map(({ path }) => path) ?? none;
  }, [project, chosen]);
  if (fonts.length === 0) return null;
  const systemFonts = fonts.filter((font) => meta[font]?.origin === 'system');
  const params = { count: fonts.length, paths: fonts.join(', ') };
  return (
    <>
      <p className="muted">{t('component.package.exportFontsInfo', params)}</p>
      {systemFonts.length > 0 && (
        <PackageWarning>
          {t('component.package.exportSystemFontsWarning', { paths: systemFonts.join(', ') })}
        </PackageWarning>
      )}
    </>
  );
}

export function PackageWarning({ children }: { readonly children: string }) {
  return (
    <p className="package-note warn">
      <TriangleAlert size={14} aria-hidden />
      <span>{children}</span>
    </p>
  );
}
