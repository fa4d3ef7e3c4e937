/*
 * Shows the import of an AppWizard project from the choice of a source to the finished conversion.
 * `useAppWizardImport` holds the state and talks to the host; the components here draw its current
 * phase and call its methods. The source is checked first, then name, place and LVGL version are
 * asked, and at the end the result replaces the confirm buttons with its own. From there the user
 * can show the report's folder or open the new project, which also closes the dialog.
 */
import { FileInput, FolderOpen } from 'lucide-react';
import type {
  AppWizardPrecheck,
  ConversionCoverage,
  ConvertedProject,
} from '../../../../bridge/plugin-operations.ts';
import { listLvglVersions } from '../../../../model/lvgl/versions.ts';
import { ConfirmButtons } from '../../../controls/confirm-buttons.tsx';
import { DialogWindow } from '../../../controls/dialog-window.tsx';
import type { OpenedDialogProps } from '../../../controls/open-dialog.tsx';
import { Select } from '../../../controls/select.tsx';
import { type Lookup, useTexts } from '../../../i18n/texts.ts';
import { ProjectPlaceFields } from '../../../projects/project-place-fields.tsx';
import { WizardField } from '../../../projects/wizard-field.tsx';
import { askOrLog } from '../../../state/ask-host.ts';
import { design, designStore } from '../../../state/design-store.ts';
import { switchProject } from '../../project-actions/leaving.ts';
import { openProjectFromPathAction } from '../../project-actions/opening.ts';
import { type Fact, FactList } from '../fact-list.tsx';
import { useAppWizardImport } from './use-app-wizard-import.ts';
import './app-wizard-import.css';

/**
 * Makes a new project of one that was drawn with AppWizard. A conversion goes on while a project is
 * opened or closed.
 */
export function AppWizardImportDialog({ onClose }: OpenedDialogProps) {
  const t = useTexts();
  // Called once, here, and passed down to `Source` as a prop. A second call in a child would
  // create a separate import with its own phase and form.
  const conversion = useAppWizardImport();
  // `phase` decides what is drawn: the place fields only in 'ready' and 'importing', the facts of
  // the check in every phase but 'analyzing' once there are some. `result` decides on the footer
  // and the closing section.
  const { phase, isBusy, precheck, form, change, error, result } = conversion;
  // The fieldset switches off the source and the form while the host is busy and after the
  // conversion is done. The footer lies outside it, so the result buttons can still be pressed in
  // the phase 'done'.
  return (
    <DialogWindow
      open
      // What the plug-in has begun can't be stopped.
      onClose={() => !isBusy && onClose()}
      title={t('appWizardImport.title')}
      initialWidth={620}
      initialHeight={560}
      minWidth={480}
      minHeight={420}
      maxWidthRatio={0.9}
      maxHeightRatio={0.9}
      footer={
        result ? (
          <ResultButtons result={result} onClose={onClose} />
        ) : (
          <ConfirmButtons
            onCancel={onClose}
            onConfirm={() => void conversion.convert()}
            canConfirm={conversion.canConvert}
            isBusy={isBusy}
          >
            {t(phase === 'importing' ? 'appWizardImport.importing' : 'appWizardImport.start')}
          </ConfirmButtons>
        )
      }
    >
      <div className="app-wizard-notice">
        <p>{t('appWizardImport.internalNotice')}</p>
        <p>{t('appWizardImport.complianceNotice')}</p>
      </div>
      {error && (
        <p role="alert" className="app-wizard-notice error">
          {error}
        </p>
      )}
      <fieldset disabled={isBusy || phase === 'done'} className="app-wizard">
        <Source conversion={conversion} />
        {phase === 'analyzing' && <p role="status">{t('appWizardImport.analyzing')}</p>}
        {precheck && phase !== 'analyzing' && (
          <section>
            <h3>{t('appWizardImport.precheckTitle')}</h3>
            <FactList facts={precheckFacts(precheck, t)} />
            <ul>
              {precheck.warnings.map((warning) => (
                <li key={warning}>{warning}</li>
              ))}
            </ul>
          </section>
        )}
        {(phase === 'ready' || phase === 'importing') && (
          <>
            <ProjectPlaceFields
              place={form}
              errors={{ projectName: conversion.nameError }}
              onChange={change}
            />
            <WizardField label={t('appWizardImport.lvglVersion')}>
              <Select
                value={form.lvglVersion}
                options={listLvglVersions(true).map(({ id }) => ({ value: id, label: id }))}
                onChange={(lvglVersion) => change({ lvglVersion })}
              />
            </WizardField>
          </>
        )}
        {result && (
          <section>
            <h3>{t('appWizardImport.doneTitle')}</h3>
            <FactList facts={resultFacts(result, t)} />
          </section>
        )}
      </fieldset>
    </DialogWindow>
  );
}

/**
 * The type is taken from the hook itself, so the props follow when the hook returns something new.
 */
interface SourceProps {
  readonly conversion: ReturnType<typeof useAppWizardImport>;
}

/** Which project is converted. */
function Source({ conversion }: SourceProps) {
  const t = useTexts();
  // `candidates` is filled only when a folder didn't hold exactly one project. Pressing one of
  // them runs `check`, which empties the list, so the buttons vanish as soon as the choice is
  // made.
  const { precheck, candidates } = conversion;
  // Both buttons lead to the same check. The folder button may need the extra step of picking a
  // candidate, while the file button goes there directly with the chosen file.
  return (
    <>
      <WizardField label={t('appWizardImport.sourceFile')}>
        <span className="app-wizard-source">
          {precheck?.projectFile ?? t('appWizardImport.noFile')}
        </span>
      </WizardField>
      <div className="fields">
        <button type="button" className="btn" onClick={() => void conversion.chooseFolder()}>
          <FolderOpen size={14} />
          {t('appWizardImport.selectFile')}
        </button>
        <button type="button" className="btn ghost" onClick={() => void conversion.chooseFile()}>
          <FileInput size={14} />
          {t('appWizardImport.selectSingleFile')}
        </button>
      </div>
      {candidates.length > 0 && (
        <div className="app-wizard-candidates">
          <p>{t('appWizardImport.pickProject')}</p>
          {candidates.map((file) => (
            <button
              key={file}
              type="button"
              className="btn"
              title={file}
              onClick={() => void conversion.check(file)}
            >
              <span className="cut">{file}</span>
            </button>
          ))}
        </div>
      )}
    </>
  );
}

/**
 * Needs the dialog's `onClose` as well as the result, since two of the three buttons end the
 * dialog.
 */
interface ResultButtonsProps extends OpenedDialogProps {
  readonly result: ConvertedProject;
}

/**
 * Shown in place of the confirm buttons once there is a result. Showing the report's folder leaves
 * the dialog open, so the project can still be opened afterwards. `onClose` is wrapped in a
 * function to keep the click event from being passed to it as an argument.
 */
function ResultButtons({ result, onClose }: ResultButtonsProps) {
  const t = useTexts();
  return (
    <>
      <button type="button" className="btn" onClick={() => onClose()}>
        {t('common.close')}
      </button>
      <button type="button" className="btn" onClick={() => showFolderOf(result.reportFile)}>
        {t('appWizardImport.openReportFolder')}
      </button>
      <button
        type="button"
        className="btn primary"
        onClick={() => openConverted(result.filePath, onClose)}
      >
        {t('appWizardImport.openProject')}
      </button>
    </>
  );
}

/**
 * Nothing waits for the answer. A failure is left to `askOrLog`, which gets the key of the text
 * for it.
 */
const showFolderOf = (file: string) =>
  void askOrLog('logs.openProjectFolderFailed', (api) => api.showProjectInFolder(file));

/**
 * Opens the converted project from its file: the user may have worked on it since it was converted.
 */
function openConverted(filePath: string, close: () => void): void {
  // Closing the dialog is part of the callback, so the result stays in view until `switchProject`
  // goes ahead with the change.
  switchProject(async () => {
    // Closed before the project is loaded, so the dialog doesn't lie over the editor during the
    // opening.
    close();
    await openProjectFromPathAction(filePath);
    // The state must be read after the wait. Read earlier, it would still describe the project
    // that was open before.
    const { projectFilePath, bottomPanelCollapsed } = designStore.getState();
    // The opening hands no result back here, so its success is told by the path in the store. If
    // another project or none is open now, the report tab isn't brought up for it.
    if (projectFilePath !== filePath) return;
    design.setActiveBottomTab('importReport');
    // There is only a toggle, so the check is needed: without it a panel that is already open
    // would be collapsed, hiding the report.
    if (bottomPanelCollapsed) design.toggleBottomPanelCollapse();
  });
}

/**
 * Turns the answer of the check into labelled rows, in the order in which they are listed. A
 * source that doesn't tell its version gets no such row, because an empty array is spread in its
 * place.
 */
function precheckFacts(precheck: AppWizardPrecheck, t: Lookup): readonly Fact[] {
  const { lastSavedWith, display, stats, resources, inventory, coverage } = precheck;
  // `colorDepth` is renamed because the text for the display is filled in by the name `depth`.
  const { width, height, colorDepth: depth } = display;
  // `truncated` is a flag and no count, so it is split off. The rest goes to the text as its
  // values, and the flag later decides whether a second sentence follows the counts.
  const { truncated, ...counts } = inventory;
  const files = t('appWizardImport.inventoryValue', counts);
  return [
    ...(lastSavedWith ? [{ label: t('appWizardImport.sourceVersion'), value: lastSavedWith }] : []),
    {
      label: t('appWizardImport.display'),
      value: t('appWizardImport.displayValue', { width, height, depth }),
    },
    {
      label: t('appWizardImport.content'),
      value: t('appWizardImport.contentValue', { ...stats }),
    },
    {
      label: t('appWizardImport.resources'),
      value: t('appWizardImport.resourcesValue', { ...resources }),
    },
    {
      label: t('appWizardImport.inventory'),
      value: truncated ? `${files}. ${t('appWizardImport.inventoryTruncated')}` : files,
    },
    { label: t('appWizardImport.predicted'), value: coverageText(coverage, t) },
  ];
}

/**
 * The coverage may be missing from a result, and its row is then left out; the two paths are
 * always shown. It is worded by the same function as the prediction, so the two can be compared.
 */
function resultFacts(result: ConvertedProject, t: Lookup): readonly Fact[] {
  const { coverage, projectDir, reportFile } = result;
  return [
    ...(coverage ? [{ label: t('appWizardImport.actual'), value: coverageText(coverage, t) }] : []),
    { label: t('appWizardImport.projectDir'), value: projectDir },
    { label: t('appWizardImport.report'), value: reportFile },
  ];
}

/**
 * Renames the capital keys to the lower case names that the text is given: A 7, B 2, C 1 and total
 * 10 arrive as a 7, b 2, c 1 and total 10.
 */
const coverageText = ({ A: a, B: b, C: c, total }: ConversionCoverage, t: Lookup): string =>
  t('appWizardImport.coverage', { a, b, c, total });
