/*
 * Draws the conversion report of the open project as a list of findings that the user can filter,
 * tick off and export. The report and the review, which holds the filter and the ids of the done
 * findings, come from the store in open-report.ts; just the focused row and the notice are local
 * state. Controls write through changeReview, which updates the store at once and saves after a
 * delay, and the new review comes back as props. A click on a finding selects its screen or widget
 * in the design store.
 */
import { FileDown, ListChecks, ListX } from 'lucide-react';
import { useMemo, useState } from 'react';
import {
  type ImportReportEntry,
  type ImportReportFilter,
  reportCategories,
} from '../../bridge/plugin-operations.ts';
import { EmptyState } from '../controls/empty-state.tsx';
import { SearchField } from '../controls/search-field.tsx';
import { Select } from '../controls/select.tsx';
import { type TextKey, useTexts } from '../i18n/texts.ts';
import { askHost, logFailure } from '../state/ask-host.ts';
import { design, designStore } from '../state/design-store.ts';
import { findEditedWidget } from '../state/edited-document.ts';
import { useDesign } from '../state/use-design.ts';
import { changeReview, type OpenReport, saveReview, useOpenReport } from './open-report.ts';
import { filterFindings, reportLevels, reportScreens } from './report-findings.ts';
import './import-report.css';

/** The findings of a converted project, to be worked through one by one. */
export function ImportReportPanel() {
  const open = useOpenReport();
  return open && <Findings {...open} />;
}

/**
 * Limits the drawn rows only. Counts, marking and the export use the full list: of 1200 found
 * entries 500 are drawn, but marking all still covers 1200.
 */
const importReportRowLimit = 500;

function Findings({ projectDir, report, review }: OpenReport) {
  const t = useTexts();
  const [focusedId, setFocusedId] = useState<string>();
  const [notice, setNotice] = useState<TextKey>();
  const { filter } = review;
  // changeReview puts a new array in place of doneIds, so its reference tells when to rebuild the
  // set. Changing the array in place would leave the set and the filtered list stale.
  const done = useMemo(() => new Set(review.doneIds), [review.doneIds]);
  const found = useMemo(() => filterFindings(report.entries, filter, done), [report, filter, done]);
  // Counts within the filtered findings, so the progress and the mark-all button follow the
  // filter. With hideDone set it is 0, as done findings are filtered out before.
  const doneCount = found.filter(({ id }) => done.has(id)).length;
  const isAllDone = doneCount === found.length;
  const markAllLabel = t(
    isAllDone ? 'importReportPanel.clearAllDone' : 'importReportPanel.markAllDone',
  );

  // Ticks or clears the given findings and leaves the others as they are. The given ids are taken
  // out first, so that none is stored twice: with a and b done, marking b and c gives a, b, c, and
  // clearing b and c gives a.
  const mark = (entries: readonly ImportReportEntry[], isDone: boolean) => {
    const ids = new Set(entries.map(({ id }) => id));
    const others = review.doneIds.filter((id) => !ids.has(id));
    changeReview({ doneIds: isDone ? [...others, ...ids] : others });
  };
  // Exports what the filter shows, including rows beyond the limit. The done ids are sent
  // unfiltered and may name findings that are not among the entries.
  const exportFindings = async () => {
    // Flushes a change that still waits for its delay, so that the saved review is not behind the
    // exported one. A failure answered by the host is logged there and does not stop the export.
    await saveReview();
    const entryIds = found.map(({ id }) => id);
    const request = { projectDir, entryIds, doneIds: review.doneIds };
    const answer = await askHost((api) => api.appWizardExportReview(request));
    if (answer.success) {
      design.addLog(t('importReportPanel.exported', { path: answer.filePath }), 'info');
    } else logFailure('importReportPanel.exportFailed', answer.error);
  };
  return (
    <div className="import-report">
      <div className="import-report-tools">
        <FindingFilter report={report} filter={filter} done={done} />
        <span className="import-report-end">
          <span className="muted">
            {t('importReportPanel.progress', { done: doneCount, total: found.length })}
          </span>
          <button
            type="button"
            className="btn small"
            title={markAllLabel}
            disabled={found.length === 0}
            onClick={() => mark(found, !isAllDone)}
          >
            {isAllDone ? <ListX size={14} /> : <ListChecks size={14} />}
            <span>{markAllLabel}</span>
          </button>
          <button
            type="button"
            className="btn small"
            title={t('importReportPanel.export')}
            disabled={found.length === 0}
            onClick={() => void exportFindings()}
          >
            <FileDown size={14} />
            <span>{t('importReportPanel.export')}</span>
          </button>
        </span>
      </div>
      {notice && (
        <p role="status" className="import-report-notice">
          {t(notice)}
        </p>
      )}
      {found.length === 0 && <EmptyState text={t('importReportPanel.empty')} />}
      <ul>
        {found.slice(0, importReportRowLimit).map((entry) => (
          <Finding
            key={entry.id}
            entry={entry}
            isDone={done.has(entry.id)}
            isFocused={entry.id === focusedId}
            onMark={(isDone) => mark([entry], isDone)}
            onShow={() => {
              setFocusedId(entry.id);
              setNotice(showTarget(entry));
            }}
          />
        ))}
      </ul>
      {found.length > importReportRowLimit && (
        <p className="muted import-report-notice">
          {t('importReportPanel.truncated', { shown: importReportRowLimit, total: found.length })}
        </p>
      )}
    </div>
  );
}

/** Selects what the finding is about. Answers what there is to say about it. */
function showTarget({ target }: ImportReportEntry): TextKey | undefined {
  const { kzProject } = designStore.getState();
  const isThere = kzProject?.screens.some(({ id }) => id === target?.screenId);
  if (!target || !isThere) return 'importReportPanel.noTarget';
  const { screenId, widgetId } = target;
  // Has to come before the widget lookup, which fetches the state anew to see the switched screen.
  design.switchScreen(screenId);
  if (widgetId !== undefined && findEditedWidget(designStore.getState(), widgetId)) {
    design.selectWidget(widgetId);
    return undefined;
  }
  // Reached when the finding names no widget or one that is not found. The screen is selected
  // either way, but only a missing widget leaves a notice.
  design.selectScreen(screenId);
  return widgetId === undefined ? undefined : 'importReportPanel.widgetGone';
}

interface FindingFilterProps extends Pick<OpenReport, 'report'> {
  readonly filter: ImportReportFilter;
  readonly done: ReadonlySet<string>;
}

/** Stands for all screens. None has it as its name. */
const allScreensFilter = '*';

/**
 * Keeps no state of its own: the controls show the fields of the filter and send changes to the
 * store. For the screen, null means all and an empty string means the whole project, so the select
 * needs a separate value for null. The category has no such clash and uses the empty string for
 * null.
 */
function FindingFilter({ report, filter, done }: FindingFilterProps) {
  const t = useTexts();
  const { levels, category, screen, search, hideDone } = filter;
  const { A: a, B: b, C: c, total } = report.summary.coverage.overall;
  // changeReview merges only the top level of the review, so the whole filter is sent with the
  // changes laid over it. The changes alone would drop its other fields.
  const change = (changes: Partial<ImportReportFilter>) =>
    changeReview({ filter: { ...filter, ...changes } });
  return (
    <>
      <span className="muted import-report-summary">
        {t('importReportPanel.summary', { total, a, b, c })}
      </span>
      {reportLevels.map((level) => {
        // A click takes a shown level out and appends a hidden one: from C, B, A a click on B
        // gives C, A, and a second click C, A, B. The order has no effect, since filterFindings
        // only tests for membership.
        const isShown = levels.includes(level);
        // Taken from the full report, so the numbers on the button do not move with the filter.
        const ofLevel = report.entries.filter((entry) => entry.level === level);
        const name = t(`importReportPanel.level.${level}`);
        return (
          <button
            key={level}
            type="button"
            className="btn small"
            title={name}
            aria-pressed={isShown}
            onClick={() =>
              change({
                levels: isShown ? levels.filter((other) => other !== level) : [...levels, level],
              })
            }
          >
            <b data-level={level}>{level}</b>
            {ofLevel.filter(({ id }) => done.has(id)).length}/{ofLevel.length}
          </button>
        );
      })}
      <Select
        aria-label={t('importReportPanel.category')}
        value={category ?? ''}
        options={[
          { value: '', label: t('importReportPanel.allCategories') },
          ...reportCategories.map((value) => ({
            value,
            label: t(`importReportPanel.categoryName.${value}`),
          })),
        ]}
        onChange={(value) => change({ category: value || null })}
      />
      <Select
        aria-label={t('importReportPanel.screen')}
        value={screen ?? allScreensFilter}
        options={[
          { value: allScreensFilter, label: t('importReportPanel.allScreens') },
          ...reportScreens(report.entries).map((name) => ({
            value: name,
            label: name || t('importReportPanel.projectLevel'),
          })),
        ]}
        onChange={(name) => change({ screen: name === allScreensFilter ? null : name })}
      />
      <SearchField
        label={t('importReportPanel.searchPlaceholder')}
        value={search}
        onChange={(text) => change({ search: text })}
      />
      <label className="check">
        <input
          type="checkbox"
          checked={hideDone}
          onChange={({ target }) => change({ hideDone: target.checked })}
        />
        {t('importReportPanel.hideDone')}
      </label>
    </>
  );
}

interface FindingProps {
  readonly entry: ImportReportEntry;
  readonly isDone: boolean;
  readonly isFocused: boolean;
  readonly onMark: (isDone: boolean) => void;
  readonly onShow: () => void;
}

function Finding({ entry, isDone, isFocused, onMark, onShow }: FindingProps) {
  const t = useTexts();
  const { level, message, screen, sourceRef, ruleId, verify = [], target } = entry;
  // Follows the selection wherever it was made, so a row is marked without having been clicked,
  // and several findings about the same widget are marked together.
  const isSelected = useDesign(
    ({ selectedId }) => selectedId !== null && selectedId === target?.widgetId,
  );
  // React would write false into a data attribute as text. Undefined leaves the attribute out, so
  // its mere presence carries the meaning.
  return (
    <li data-done={isDone || undefined} data-marked={isFocused || isSelected || undefined}>
      <input
        type="checkbox"
        aria-label={t('importReportPanel.markDone')}
        checked={isDone}
        onChange={(event) => onMark(event.target.checked)}
      />
      <button type="button" data-leads={target !== undefined || undefined} onClick={onShow}>
        <b data-level={level}>{level}</b>
        <span>
          <span className="import-report-message">{message}</span>
          <small>
            <span>
              {screen || t('importReportPanel.projectLevel')}
              {sourceRef.line > 0 && `:L${sourceRef.line}`}
            </span>
            {sourceRef.idString && <code>{sourceRef.idString}</code>}
            <span>{ruleId}</span>
            {verify.map((text) => (
              <span key={text}>{text}</span>
            ))}
          </small>
        </span>
      </button>
    </li>
  );
}
