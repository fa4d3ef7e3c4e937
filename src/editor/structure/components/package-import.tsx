import { useState } from 'react';
import { fileNameOf } from '../../../base/file-name.ts';
import type { PackageInspection } from '../../../bridge/component-package-operations.ts';
import type { LogLevel } from '../../../bridge/log-operations.ts';
import type { ImageSettingsMap } from '../../../model/resources/image-settings.ts';
import { NoticeDialog } from '../../controls/notice-dialog.tsx';
import { t } from '../../i18n/texts.ts';
import { askHost } from '../../state/ask-host.ts';
import { design, designStore } from '../../state/design-store.ts';
import {
  importComponentPackages,
  type ImportedPackage,
  readImageSettings,
  writeImportedFiles,
} from '../../state/packages/import-packages.ts';
import type { ImportPlan } from '../../state/packages/import-plan.ts';
import { openProjectDir } from '../../state/open-project-dir.ts';
import { projectDirOf } from '../../state/project-paths.ts';
import { useDesign } from '../../state/use-design.ts';
import { PackageImportDialog, validationText } from './package-import-dialog.tsx';

/** A package that the user is looking at, and those that come after it. */
interface Review {
  readonly inspected: PackageInspection;
  readonly imageSettings: ImageSettingsMap;
  readonly remaining: readonly string[];
  readonly total: number;
}

/** Brings packages into the project, each after a look at what it would do. */
export function usePackageImport(projectFilePath: string | null) {
  const [review, setReview] = useState<Review>();
  const [isBusy, setIsBusy] = useState(false);
  const [troubles, setTroubles] = useState<readonly string[]>([]);
  /** Why the package that is shown could not be imported. The user can try again. */
  const [failure, setFailure] = useState<string>();
  const project = useDesign((state) => (review ? state.kzProject : null));
  const projectDir = projectDirOf(projectFilePath ?? '');

  const tell = (texts: readonly string[], level: LogLevel = 'error') => {
    for (const text of texts) design.addLog(text, level);
    setTroubles((told) => [...new Set([...told, ...texts])]);
  };

  const reviewNext = async (paths: readonly string[], total: number): Promise<void> => {
    setFailure(undefined);
    const [filePath, ...remaining] = paths;
    if (!filePath || !projectFilePath) return setReview(undefined);
    const answer = await askHost((api) => api.componentInspectPackage({ projectDir, filePath }));
    if (answer.success) {
      const imageSettings = await readImageSettings(projectFilePath);
      return setReview({ inspected: answer, imageSettings, remaining, total });
    }
    const error = `${fileNameOf(filePath)}: ${answer.error}`;
    tell([t('component.package.inspectFailed', { error })]);
    await reviewNext(remaining, total);
  };

  const start = async () => {
    setTroubles([]);
    const answer = await askHost((api) => api.componentPickPackages({ projectDir }));
    if (answer.success) return reviewNext(answer.filePaths, answer.filePaths.length);
    const { error } = answer;
    if (error !== 'canceled') tell([t('component.package.inspectFailed', { error })]);
  };

  const importReviewed = async (
    { inspected, remaining, total }: Review,
    plan: ImportPlan,
    withRest: boolean,
  ) => {
    if (!projectFilePath) return;
    setFailure(undefined);
    const written = await writeImportedFiles(projectFilePath, inspected, plan);
    if (!written.success) {
      const { error } = written;
      if (error === 'package-changed') {
        tell([t('component.package.packageChanged')]);
        return reviewNext(remaining, total);
      }
      const text = t('component.package.importFailed', { error });
      design.addLog(text, 'error');
      return setFailure(text);
    }
    if (openProjectDir() !== projectDir) return;
    design.importComponents(written.result);
    if (withRest && remaining.length > 0) {
      const { errors, warnings } = await importRest(projectFilePath, remaining);
      tell(errors);
      tell(warnings, 'warn');
      setReview(undefined);
    } else {
      await reviewNext(remaining, total);
    }
    design.setImageSettingsMap(await readImageSettings(projectFilePath));
  };

  const confirm = async (plan: ImportPlan, withRest: boolean) => {
    if (!review) return;
    setIsBusy(true);
    try {
      await importReviewed(review, plan, withRest);
    } finally {
      setIsBusy(false);
    }
  };

  const progress = review &&
    review.total > 1 && {
      current: review.total - review.remaining.length,
      total: review.total,
    };
  const dialog = review && project && (
    <PackageImportDialog
      // Choices made for one package are not those for the next.
      key={review.remaining.length}
      inspected={review.inspected}
      imageSettings={review.imageSettings}
      project={project}
      isBusy={isBusy}
      troubles={failure === undefined ? troubles : [...troubles, failure]}
      progress={progress || undefined}
      onConfirm={(...choice) => void confirm(...choice)}
      onSkip={() => void reviewNext(review.remaining, review.total)}
      onClose={() => {
        setReview(undefined);
        setTroubles([]);
      }}
    />
  );
  const notice = !review && troubles.length > 0 && (
    <NoticeDialog
      heading={t('component.package.importTitle')}
      subtext={t('component.package.importTroubles')}
      detail={troubles.join('\n')}
      onClose={() => setTroubles([])}
    />
  );
  return { start, dialog: dialog || notice };
}

/** Answers what the user has to know. Nobody has looked at these packages before. */
async function importRest(
  projectFilePath: string,
  filePaths: readonly string[],
): Promise<Record<'errors' | 'warnings', readonly string[]>> {
  const isOpen = () => openProjectDir() === projectDirOf(projectFilePath);
  const packages = await importComponentPackages({
    projectFilePath,
    filePaths,
    getProject: () => (isOpen() ? designStore.getState().kzProject : null),
    apply: (result) => isOpen() && design.importComponents(result),
  });
  const failed = packages.filter(({ ok }) => !ok).length;
  // With the one that was looked at.
  const ok = packages.length - failed + 1;
  design.addLog(t('component.package.importBatchDone', { ok, failed }));
  return {
    errors: packages.flatMap((imported) => {
      const file = fileNameOf(imported.filePath);
      if (imported.ok) return [];
      return t('component.package.importFileFailed', { file, error: failureText(imported) });
    }),
    warnings: packages.flatMap((imported) => {
      const file = fileNameOf(imported.filePath);
      const warnings = imported.ok ? imported.warnings : [];
      return warnings.map(
        ({ code, params }) => `${file}: ${t(`component.package.issue.${code}`, params)}`,
      );
    }),
  };
}

function failureText({ error, issueCodes }: Extract<ImportedPackage, { ok: false }>): string {
  if (issueCodes) {
    return issueCodes.map((code) => validationText({ code, message: code }, t)).join('; ');
  }
  if (error === 'nothing-to-import') return t('component.package.importNothing');
  return error === 'package-changed' ? t('component.package.packageChanged') : error;
}
