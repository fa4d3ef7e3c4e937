import type { ExportRequest } from '../../../bridge/project-export-operations.ts';
import type { BoardRef } from '../../../model/project/project-document.ts';
import { createPromptSlot } from '../../state/prompt-slot.ts';

export interface ExportChoice extends Pick<ExportRequest, 'mode' | 'target'> {
  readonly includeSimulatorExe: boolean;
  /** The board whose firmware the project goes into. */
  readonly board?: BoardRef;
}

const question = createPromptSlot<void, ExportChoice | null>({
  mode: 'gui',
  target: 'zip',
  includeSimulatorExe: false,
});

/** The dialog that asks, or none. */
export const setExportModePrompt = question.register;

/** None when the user has decided against the export. */
export const requestExportMode = (): Promise<ExportChoice | null> => question.request();
