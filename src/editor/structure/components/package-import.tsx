import { useState } from 'react';
import { fileNameOf } from '../../../base/file-name.ts';
import type { PackageInspection } from '../../../bridge/component-package-operations.ts';
import type { LogLevel } from '../../../bridge/log-operations.ts';
import type { ImageSettingsMap } from '../../../model/resources/image-settings.ts';
import { NoticeDialog } from '../../controls/notice-dialog.tsx';
import { t } from '../../i18n/texts.ts';
import { askHost } from '../../state/ask-host.ts';
import { design, designStore } from '../../state/design-store.ts';
import { openProjectDir } from '../../state/open-project-dir.ts';
import {
  importComponentPackages,
  type ImportedPackage,
  readImageSettings,
  writeImportedFiles,
} from '../../state/packages/import-packages.ts';
import type { ImportPlan } from '../../state/packages/import-plan.ts';
import { projectDirOf } from '../../state/project-paths.ts';
import { useDesign } from '../../state/use-design.ts';
import { PackageImportDialog, validationText } from './package-import-dialog.tsx';

/** Brings packages into the project, each after a look at what it would do. */
export function usePackageImport(projectFilePath: string | null) {
  const { review, isBusy, troubles, ...actions } = useReviews(projectFilePath);
  const project = useDesign((state) => (review ? state.kzProject : null));
  const dialog = review && project && (
    <PackageImportDialog
      // Choices made for one package are not those for the next.
      key={review.remaining.length}
      inspected={review.inspected}
      imageSettings={review.imageSettings}
      project={project}
      isBusy={isBusy}
      troubles={troubles}
      progress={progressOf(review)}
      onConfirm={(plan, withRest) => void actions.confirm(review, plan, withRest)}
      onSkip={() => void actions.reviewNext(review)}
      onClose={actions.close}
    />
  );
  const notice = !review && troubles.length > 0 && (
    <NoticeDialog
      heading={t('component.package.importTitle')}
      subtext={t('component.package.importTroubles')}
      detail={troubles.join('\n')}
      onClose={actions.close}
    />
  );
  return { start: actions.start, dialog: dialog || notice };
}

/** The packages that the user has chosen and not yet seen. */
interface Waiting {
  readonly remaining: readonly string[];
  readonly total: number;
}

/** The package that the user is looking at, and those that come after it. */
interface Review extends Waiting {
  readonly inspected: PackageInspection;
  readonly imageSettings: ImageSettingsMap;
}

/** Absent for a single package. */
function progressOf({ remaining, total }: Review) {
  return total > 1 ? { current: total - remaining.length, total } : undefined;
}

function useReviews(projectFilePath: string | null) {
  const [review, setReview] = useState<Review>();
  const [isBusy, setIsBusy] = useState(false);
  const [troubles, setTroubles] = useState<readonly string[]>([]);
  /** Why the package that is shown could not be imported. The user can try again. */
  const [failure, setFailure] = useState<string>();
  const projectDir = projectDirOf(projectFilePath ?? '');

  const tell = (texts: readonly string[], level: LogLevel = 'error') => {
    for (const text of texts) design.addLog(text, level);
    setTroubles((told) => [...new Set([...told, ...texts])]);
  };

  const close = () => {
    setReview(undefined);
    setFailure(undefined);
    setTroubles([]);
  };

  const start = async () => {
    setTroubles([]);
    const answer = await askHost((api) => api.componentPickPackages({ projectDir }));
    if (answer.success) {
      const { filePaths } = answer;
      return reviewNext({ remaining: filePaths, total: filePaths.length });
    }
    const { error } = answer;
    if (error !== 'canceled') tell([t('component.package.inspectFailed', { error })]);
  };

  const reviewNext = async ({ remaining: paths, total }: Waiting): Promise<void> => {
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
    await reviewNext({ remaining, total });
  };

  const importReviewed = async (reviewed: Review, plan: ImportPlan, withRest: boolean) => {
    if (!projectFilePath) return;
    setFailure(undefined);
    const written = await writeImportedFiles(projectFilePath, reviewed.inspected, plan);
    if (!written.success) {
      const { error } = written;
      if (error === 'package-changed') {
        tell([t('component.package.packageChanged')]);
        return reviewNext(reviewed);
      }
      const text = t('component.package.importFailed', { error });
      design.addLog(text, 'error');
      return setFailure(text);
    }
    if (openProjectDir() !== projectDir) return;
    design.importComponents(written.result);
    if (withRest) {
      const { errors, warnings } = await importRest(projectFilePath, reviewed.remaining);
      tell(errors);
      tell(warnings, 'warn');
      setReview(undefined);
    } else {
      await reviewNext(reviewed);
    }
    design.setImageSettingsMap(await readImageSettings(projectFilePath));
  };

  const confirm = async (...choice: Parameters<typeof importReviewed>) => {
    setIsBusy(true);
    try {
      await importReviewed(...choice);
    } finally {
      setIsBusy(false);
    }
  };

  return {
    review,
    isBusy,
    troubles: failure === undefined ? troubles : [...troubles, failure],
    start,
    reviewNext,
    confirm,
    close,
  };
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
