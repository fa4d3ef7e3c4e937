/*
 * Asks whether firmware or only the GUI is exported, for which board and to which target, and
 * answers with an `ExportChoice`. The dialog keeps the chosen mode and board id, while `useBoards`
 * loads the boards from the host and `useIsEditorMissing` looks for a code editor. The board
 * itself is looked up from the id on each render, and firmware can't be exported until that
 * succeeds. `BoardChoice` and `BoardNotes` draw the selection and warn when the board's display
 * has another size than the project's.
 */
import { useEffect, useState } from 'react';
import type { BoardTemplateEntry } from '../../../../bridge/board-template-operations.ts';
import type { ExportRequest } from '../../../../bridge/project-export-operations.ts';
import type { BoardRef, ProjectDocument } from '../../../../model/project/project-document.ts';
import { DialogFrame } from '../../../controls/dialog-frame.tsx';
import type { OpenedDialogProps } from '../../../controls/open-dialog.tsx';
import { Select } from '../../../controls/select.tsx';
import { useTexts } from '../../../i18n/texts.ts';
import { parseResolution } from '../../../projects/device-template.ts';
import { host } from '../../../state/ask-host.ts';
import { designStore } from '../../../state/design-store.ts';
import './export-options-dialog.css';

/**
 * What the dialog is closed with. Cancelling closes it without a value, and `board` is given only
 * in the mode 'firmware'.
 */
export interface ExportChoice extends Pick<ExportRequest, 'mode' | 'target'> {
  readonly includeSimulatorExe: boolean;
  /** The board whose firmware the project goes into. */
  readonly board?: BoardRef;
}

type Mode = ExportChoice['mode'];

/**
 * Each pair is the label and then the hint; the radio buttons read them by index, so the order
 * matters.
 */
const modeTexts = {
  firmware: ['exportProjectOptions.modeFirmware', 'exportProjectOptions.modeFirmwareHint'],
  gui: ['exportProjectOptions.modeGui', 'exportProjectOptions.modeGuiHint'],
} as const satisfies Record<Mode, unknown>;

/** Asks what is exported, and in which form. */
export function ExportOptionsDialog({ onClose }: OpenedDialogProps<ExportChoice>) {
  const t = useTexts();
  // The project as it is now: nothing else happens to it while the dialog is open.
  const [project] = useState(() => designStore.getState().kzProject);
  // A project that already has a board starts with firmware, any other with the GUI alone. This is
  // only the first value, and the user can switch.
  const [mode, setMode] = useState<Mode>(project?.board?.id ? 'firmware' : 'gui');
  // May name a board that isn't in the list, or not yet, while the list is loading. That is why
  // the id is kept, and not the entry.
  const [boardId, setBoardId] = useState(project?.board?.id ?? '');
  const [includeSimulatorExe, setIncludeSimulatorExe] = useState(false);
  const boards = useBoards(project);
  const isEditorMissing = useIsEditorMissing();
  // Stays undefined until the list has arrived and holds the id. The project's own board thus
  // becomes selected by itself once the answer is there.
  const board = boards?.list.find(({ id }) => id === boardId);

  // The GUI needs no board, so a slow or failed list blocks only the firmware export.
  const isReady = mode === 'gui' || board !== undefined;
  const answer = (target: ExportChoice['target']) => {
    // Leaves the board out, even if one was picked before the mode was changed.
    if (mode === 'gui') return onClose({ mode, target, includeSimulatorExe });
    // The buttons are disabled in this case; the check also tells the compiler that there is a
    // board from here on.
    if (!board) return;
    const { id, deviceId, deviceName } = board;
    // Only these three fields go into the answer. The rest of the template entry, such as its
    // resolution, is needed only for the display here.
    const chosen = { id, deviceId, deviceName };
    // Set to false outright, because the checkbox may still be ticked from the GUI mode and is
    // merely inert now.
    onClose({ mode, target, includeSimulatorExe: false, board: chosen });
  };
  // The part that doesn't fit the mode is made inert and not removed. It keeps its value, so
  // switching the mode back and forth loses neither the board nor the tick.
  return (
    <DialogFrame
      heading={t('exportProjectOptions.title')}
      subtext={t('exportProjectOptions.description')}
      onCancel={() => onClose()}
      footer={
        <>
          <button type="button" className="btn export-cancel" onClick={() => onClose()}>
            {t('common.cancel')}
          </button>
          <button
            type="button"
            className="btn"
            disabled={!isReady}
            onClick={() => answer('vscode')}
          >
            {t('exportProjectOptions.exportToVscode')}
          </button>
          <button
            type="button"
            className="btn primary"
            autoFocus={isReady}
            disabled={!isReady}
            onClick={() => answer('zip')}
          >
            {t('menu.exportProject')}
          </button>
        </>
      }
    >
      <fieldset className="export-modes">
        <legend className="muted">{t('exportProjectOptions.mode')}</legend>
        {(['firmware', 'gui'] as const).map((each) => (
          <label key={each} className="export-mode">
            <input
              type="radio"
              name="export-mode"
              checked={each === mode}
              onChange={() => setMode(each)}
            />
            {t(modeTexts[each][0])}
            <span className="muted">{t(modeTexts[each][1])}</span>
          </label>
        ))}
      </fieldset>
      <div className="export-settings">
        <BoardChoice
          project={project}
          boards={boards}
          board={board}
          isShown={mode === 'firmware'}
          onChange={setBoardId}
        />
        <label className="check" inert={mode !== 'gui'}>
          <input
            type="checkbox"
            checked={includeSimulatorExe}
            onChange={(event) => setIncludeSimulatorExe(event.target.checked)}
          />
          {t('exportProjectOptions.includeSimulatorExe')}
        </label>
      </div>
      {isEditorMissing && <p className="muted">{t('exportProjectOptions.vscodeMissing')}</p>}
    </DialogFrame>
  );
}

interface BoardChoiceProps {
  readonly project: ProjectDocument | null;
  /**
   * Undefined while the host hasn't answered, which is not the same as an empty list.
   */
  readonly boards: Boards | undefined;
  /**
   * Looked up by the parent, which needs it too, so the list and the buttons can't disagree on the
   * selection.
   */
  readonly board: BoardTemplateEntry | undefined;
  readonly isShown: boolean;
  readonly onChange: (boardId: string) => void;
}

function BoardChoice({ project, boards, board, isShown, onChange }: BoardChoiceProps) {
  const t = useTexts();
  // Before the answer this gives an empty list without a failure, so the selection is disabled and
  // no note is shown. The note about missing templates tests `boards` itself, so as not to appear
  // too early.
  const { list = [], isFailed = false } = boards ?? {};
  const label = t('exportProjectOptions.board');
  return (
    <div className="export-board" inert={!isShown}>
      <span className="muted">{label}</span>
      <Select
        aria-label={label}
        value={board?.id ?? ''}
        placeholder={t('exportProjectOptions.boardPlaceholder')}
        disabled={list.length === 0}
        options={list.map(({ id, deviceName }) => ({ value: id, label: deviceName }))}
        onChange={onChange}
      />
      {isFailed && <p className="export-warning">{t('exportProjectOptions.boardLoadFailed')}</p>}
      {boards && !isFailed && list.length === 0 && (
        <p className="muted">{t('exportProjectOptions.boardNoTemplates')}</p>
      )}
      {list.length > 0 && <p className="muted">{t('exportProjectOptions.moreSeriesTesting')}</p>}
      {board && project && <BoardNotes board={board} display={project.display} />}
    </div>
  );
}

interface BoardNotesProps {
  readonly board: BoardTemplateEntry;
  readonly display: ProjectDocument['display'];
}

/**
 * The resolution is optional: without one a dash stands in the specification.
 */
function BoardNotes({ board: { resolution = '' }, display: { width, height } }: BoardNotesProps) {
  const t = useTexts();
  // Where no size comes out of the text, there is nothing to compare and the warning is left out.
  const size = parseResolution(resolution);
  // Width and height are compared one by one, so orientation counts: a 320×480 board gets the
  // warning for a 480×320 project.
  const isOther = size && (size.width !== width || size.height !== height);
  return (
    <>
      <p>{t('exportProjectOptions.boardSpec', { spec: resolution || '-' })}</p>
      {isOther && (
        <p className="export-warning">
          {t('exportProjectOptions.mismatchWarning', {
            board: resolution,
            project: `${width}×${height}`,
          })}
        </p>
      )}
    </>
  );
}

/**
 * `isFailed` tells a failed request from a host that has no templates. Both have an empty list,
 * but each gets its own note.
 */
interface Boards {
  readonly list: readonly BoardTemplateEntry[];
  readonly isFailed: boolean;
}

/** The boards that the project can be exported for. None until the host has answered. */
function useBoards(project: ProjectDocument | null): Boards | undefined {
  const [boards, setBoards] = useState<Boards>();
  // Only the version goes into the request, so it alone is what the effect depends on.
  const lvglVersion = project?.lvglVersion;
  useEffect(() => {
    // `async` turns an error thrown by `host()` itself into a rejected promise, so it ends in the
    // handler below instead of breaking the effect.
    const load = async () => host().deviceTemplateList({ lvglVersion });
    // An answer without success and a rejected request end in the same state, an empty list marked
    // as failed. The dialog can then still export the GUI.
    load().then(
      (answer) =>
        setBoards({ list: answer.success ? answer.templates : [], isFailed: !answer.success }),
      () => setBoards({ list: [], isFailed: true }),
    );
  }, [lvglVersion]);
  return boards;
}

/**
 * Starts as false, so the hint doesn't flash up before the host has answered. It is only a hint:
 * the export to the editor stays possible without one.
 */
function useIsEditorMissing(): boolean {
  const [isMissing, setIsMissing] = useState(false);
  useEffect(() => {
    // Wrapped for the same reason as the loading of the boards: an immediate error must reach the
    // second handler.
    const ask = async () => host().detectCodeEditor();
    // A search that fails counts as no editor found, so the user sees the hint in that case too.
    ask().then(
      ({ found }) => setIsMissing(!found),
      () => setIsMissing(true),
    );
  }, []);
  return isMissing;
}
