import { TriangleAlert } from 'lucide-react';
import { type ReactNode, useMemo, useState } from 'react';
import { fileNameOf } from '../../../base/file-name.ts';
import type {
  PackageInspection,
  PackageIssue,
} from '../../../bridge/component-package-operations.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { ImageSettingsMap } from '../../../model/resources/image-settings.ts';
import { bringIntoView } from '../../controls/bring-into-view.ts';
import { DialogFrame } from '../../controls/dialog-frame.tsx';
import { Select } from '../../controls/select.tsx';
import { type Lookup, useTexts, useUiLanguage } from '../../i18n/texts.ts';
import { buildImportContext } from '../../state/packages/import-context.ts';
import {
  type ImportDecisions,
  type ImportPlan,
  planComponentImport,
} from '../../state/packages/import-plan.ts';
import { droppedOverrideCounts } from '../../state/packages/plan-components.ts';
import type { PlannedFont } from '../../state/packages/plan-fonts.ts';
import type { PlannedImage } from '../../state/packages/plan-images.ts';
import type { PlannedTypography } from '../../state/packages/plan-typographies.ts';
import { PackageWarning } from './package-export.tsx';
import { PackageImportRow } from './package-import-row.tsx';
import './packages.css';

export interface PackageImportDialogProps {
  readonly inspected: PackageInspection;
  /** With what was just done to the screen being edited. */
  readonly project: ProjectDocument;
  readonly imageSettings: ImageSettingsMap;
  readonly isBusy: boolean;
  /** What has gone wrong so far. */
  readonly troubles: readonly string[];
  /** Given when several packages are looked at, one after another. */
  readonly progress?: { readonly current: number; readonly total: number };
  /** `withRest`: the remaining packages follow without being looked at. */
  readonly onConfirm: (plan: ImportPlan, withRest: boolean) => void;
  readonly onSkip: () => void;
  readonly onClose: () => void;
}

/** Shows what an import would do, and lets the user change that. */
export function PackageImportDialog(props: PackageImportDialogProps) {
  const { inspected, project, imageSettings, isBusy, troubles, progress } = props;
  const { onConfirm, onSkip, onClose } = props;
  const t = useTexts();
  const [decisions, setDecisions] = useState<ImportDecisions>({});
  const { content, issues } = inspected;
  const plan = useMemo(() => {
    if (issues.length > 0) return undefined;
    const context = buildImportContext(project, inspected, imageSettings);
    return planComponentImport(content, context, decisions);
  }, [project, inspected, imageSettings, content, issues, decisions]);
  const decide = (choice: ImportDecisions) => setDecisions({ ...decisions, ...choice });
  const unlessBusy = (act: () => void) => () => {
    if (!isBusy) act();
  };
  return (
    <DialogFrame
      heading={t(`component.package.${progress ? 'importTitleProgress' : 'importTitle'}`, progress)}
      subtext={<PackageOrigin inspected={inspected} isNamed={progress !== undefined} />}
      maxWidth={720}
      onCancel={unlessBusy(onClose)}
      footer={
        <>
          <button
            type="button"
            className="btn"
            aria-disabled={isBusy}
            onClick={unlessBusy(onClose)}
          >
            {t(progress ? 'component.package.cancelRest' : 'common.cancel')}
          </button>
          {progress && (
            <button
              type="button"
              className="btn"
              aria-disabled={isBusy}
              onClick={unlessBusy(onSkip)}
            >
              {t('component.package.skipPackage')}
            </button>
          )}
          {progress && progress.current < progress.total && (
            <button
              type="button"
              className="btn"
              title={t('component.package.importRestDefaultHint')}
              disabled={!plan?.canImport}
              aria-disabled={isBusy}
              onClick={unlessBusy(() => plan && onConfirm(plan, true))}
            >
              {t('component.package.importRestDefault')}
            </button>
          )}
          <button
            type="button"
            className="btn primary"
            title={plan && !plan.canImport ? t('component.package.importNothing') : undefined}
            disabled={!plan?.canImport}
            aria-disabled={isBusy}
            onClick={unlessBusy(() => plan && onConfirm(plan, false))}
          >
            {t(`component.package.${isBusy ? 'importing' : 'importConfirm'}`)}
          </button>
        </>
      }
    >
      {plan ? (
        <PlanSections {...{ plan, decisions, decide, inspected, project }} />
      ) : (
        <Refusal issues={issues} />
      )}
      {troubles.length > 0 && (
        <div key={troubles.length} role="alert" ref={bringIntoView}>
          {troubles.map((trouble) => (
            <PackageWarning key={trouble}>{trouble}</PackageWarning>
          ))}
        </div>
      )}
    </DialogFrame>
  );
}

interface PackageOriginProps {
  readonly inspected: PackageInspection;
  readonly isNamed: boolean;
}

function PackageOrigin({ inspected, isNamed }: PackageOriginProps) {
  const t = useTexts();
  const language = useUiLanguage();
  const { source, createdAt } = inspected.content.manifest;
  const exported = new Date(createdAt);
  const date = Number.isNaN(exported.getTime()) ? createdAt : exported.toLocaleDateString(language);
  return (
    <>
      {isNamed && <span className="package-file">{fileNameOf(inspected.filePath)}</span>}
      {t('component.package.source', {
        project: source.projectName,
        version: source.lvglVersion,
        date,
      })}
    </>
  );
}

function Refusal({ issues }: { readonly issues: readonly PackageIssue[] }) {
  const t = useTexts();
  return (
    <div className="package-refusal">
      <h3>
        <TriangleAlert size={16} aria-hidden />
        {t('component.package.blockingTitle')}
      </h3>
      <ul>
        {issues.map((issue, index) => (
          <li key={index}>{validationText(issue, t)}</li>
        ))}
      </ul>
    </div>
  );
}

export const validationText = (
  { code, message }: { readonly code: string; readonly message: string },
  t: Lookup,
): string => t(`component.package.validation.${code}`, { defaultValue: message });

interface PlanSectionsProps extends Pick<PackageImportDialogProps, 'inspected' | 'project'> {
  readonly plan: ImportPlan;
  readonly decisions: ImportDecisions;
  readonly decide: (choice: ImportDecisions) => void;
}

function PlanSections({ plan, decisions, decide, inspected, project }: PlanSectionsProps) {
  const t = useTexts();
  const droppedEdits = droppedOverrideCounts(project, plan);
  const { components: byId = {} } = decisions;
  return (
    <>
      <PackageSection caption={t('component.package.sectionComponents')}>
        {plan.components.map((planned, index) => (
          <PackageImportRow
            key={index}
            planned={planned}
            component={inspected.content.components[index]}
            typedName={byId[planned.sourceId]?.name}
            droppedEdits={droppedEdits.get(planned.sourceId) ?? 0}
            onDecide={(choice) => {
              const decision = { ...byId[planned.sourceId], ...choice };
              decide({ components: { ...byId, [planned.sourceId]: decision } });
            }}
          />
        ))}
      </PackageSection>

      <PackageSection
        caption={t('component.package.sectionImages')}
        isEmpty={plan.images.length === 0}
        emptyText={t('component.package.noImages')}
      >
        {plan.images.map((image) => (
          <ImageLine
            key={image.sourcePath}
            image={image}
            isPackaged={inspected.presentImages.includes(image.sourcePath)}
            onSkip={(skips) => {
              const choice = { [image.sourcePath]: skips ? 'skip' : 'default' } as const;
              decide({ images: { ...decisions.images, ...choice } });
            }}
          />
        ))}
      </PackageSection>

      <PackageSection
        caption={t('component.package.sectionFonts')}
        isEmpty={plan.typographies.length + plan.fonts.length === 0}
        emptyText={t('component.package.noFontsOrTypographies')}
      >
        {plan.typographies.map((typography) => (
          <TypographyLine
            key={typography.id}
            typography={typography}
            onChoose={(defaultTypography) => decide({ defaultTypography })}
          />
        ))}
        {plan.fonts.map((font) => (
          <FontLine key={font.path} font={font} />
        ))}
        {plan.fonts.some(({ action }) => action === 'missing') && (
          <label className="check">
            <input
              type="checkbox"
              checked={decisions.keepMissingFonts ?? false}
              onChange={(event) => decide({ keepMissingFonts: event.target.checked })}
            />
            {t('component.package.font.keep')}
          </label>
        )}
      </PackageSection>

      <PackageSection
        caption={t('component.package.sectionI18n')}
        isEmpty={plan.i18n.entries.length === 0}
        emptyText={t(`component.package.${plan.i18n.enabled ? 'i18nNone' : 'i18nDisabled'}`)}
      >
        {plan.i18n.entries.map(({ key, status, action, targetKey }) => (
          <div key={key} className="package-line">
            <span className={status === 'unavailable' ? 'warn' : ''}>
              {t(`component.package.i18n.${status}`, { key: targetKey })}
            </span>
            {status === 'exists' && (
              <label className="check">
                <input
                  type="checkbox"
                  checked={action === 'overwrite'}
                  onChange={(event) => {
                    const choice = event.target.checked ? 'overwrite' : 'keep';
                    decide({ i18nKeys: { ...decisions.i18nKeys, [key]: choice } });
                  }}
                />
                {t('component.package.i18n.overwrite')}
              </label>
            )}
          </div>
        ))}
      </PackageSection>

      {plan.issues.length > 0 && (
        <PackageSection caption={t('component.package.sectionNotes')}>
          {plan.issues.map(({ code, severity, params }, index) => {
            const text = t(`component.package.issue.${code}`, params);
            return severity === 'warn' ? (
              <PackageWarning key={index}>{text}</PackageWarning>
            ) : (
              <p key={index} className="muted">
                {text}
              </p>
            );
          })}
        </PackageSection>
      )}
    </>
  );
}

interface PackageSectionProps {
  readonly caption: string;
  readonly children: ReactNode;
  readonly isEmpty?: boolean;
  readonly emptyText?: string;
}

function PackageSection({ caption, children, isEmpty = false, emptyText }: PackageSectionProps) {
  return (
    <section className="package-section">
      <h3>{caption}</h3>
      {isEmpty ? <p className="muted">{emptyText}</p> : children}
    </section>
  );
}

interface ImageLineProps {
  readonly image: PlannedImage;
  readonly isPackaged: boolean;
  readonly onSkip: (skips: boolean) => void;
}

function ImageLine({ image, isPackaged, onSkip }: ImageLineProps) {
  const t = useTexts();
  const { sourcePath, targetPath, action, referenceNameCleared: name } = image;
  const isSkipped = action === 'skip';
  const withoutFile = isSkipped ? 'notInPackage' : 'reuseExisting';
  const status = t(`component.package.image.${isPackaged ? action : withoutFile}`, {
    path: targetPath,
  });
  const isWarning = action === 'rename' || (isSkipped && !isPackaged);
  return (
    <>
      <div className="package-line">
        <span className={`package-path cut ${isSkipped ? 'skipped' : ''}`} title={sourcePath}>
          {sourcePath}
        </span>
        <span className={isWarning ? 'warn' : 'muted'}>{status}</span>
        {isPackaged && (
          <label className="check">
            <input
              type="checkbox"
              checked={isSkipped}
              onChange={(event) => onSkip(event.target.checked)}
            />
            {t('component.package.image.skipToggle')}
          </label>
        )}
      </div>
      {name && (
        <PackageWarning>
          {t('component.package.image.referenceNameCleared', { name })}
        </PackageWarning>
      )}
    </>
  );
}

interface TypographyLineProps {
  readonly typography: PlannedTypography;
  readonly onChoose: (choice: 'as-new' | 'keep-target') => void;
}

function TypographyLine({ typography, onChoose }: TypographyLineProps) {
  const t = useTexts();
  const { id, action, targetId = id, differs, defaultChoice } = typography;
  const text = t(`component.package.typography.${action}`, { id: targetId });
  const difference = t('component.package.typography.differs');
  return (
    <>
      {defaultChoice && (
        <PackageWarning>{t('component.package.typography.defaultModified')}</PackageWarning>
      )}
      <div className="package-line">
        <span className={action === 'missing' ? 'warn' : ''}>
          {action === 'keep' && differs ? `${text} ${difference}` : text}
        </span>
        {defaultChoice && (
          <span className="package-default">
            <Select
              aria-label={text}
              value={defaultChoice}
              options={[
                { value: 'as-new', label: t('component.package.typography.defaultAsNew') },
                {
                  value: 'keep-target',
                  label: t('component.package.typography.defaultKeepTarget'),
                },
              ]}
              onChange={onChoose}
            />
          </span>
        )}
      </div>
    </>
  );
}

function FontLine({ font }: { readonly font: PlannedFont }) {
  const t = useTexts();
  const { path, action, targetPath, useCount: count, isSameFile } = font;
  const texts = {
    missing: () => t('component.package.font.missing', { path, count }),
    add: () => t('component.package.font.add', { path }),
    rename: () => t('component.package.font.rename', { path, target: targetPath }),
    reuse: () => t(`component.package.font.${isSameFile ? 'reuse' : 'ok'}`, { path: targetPath }),
  };
  const isWarning = action === 'missing' || action === 'rename';
  return <p className={isWarning ? 'warn' : ''}>{texts[action]()}</p>;
}
