import type { FunctionComponent } from 'react';
import { onTestFinished } from 'vitest';
import {
  type AnswerOf,
  type OpenedDialogProps,
  openedDialogs,
} from '../editor/controls/open-dialog.tsx';

const answers = new Map<FunctionComponent<never>, unknown>();

/**
 * What the user of a page that isn't drawn answers to a question, now and whenever it is asked again
 * in this test. Without an answer they close the dialog.
 */
export function whenAsked<Props extends OpenedDialogProps<never>>(
  Question: FunctionComponent<Props>,
  answer?: AnswerOf<Props>,
): void {
  onTestFinished(leave);
  answers.set(Question, answer);
  answerAll();
}

/** What an open dialog was given. None when it isn't open. */
export function shownIn<Props extends object>(
  Dialog: FunctionComponent<Props>,
): Omit<Props, 'onClose'> | undefined {
  onTestFinished(leave);
  const opened = openedDialogs.getState().find((other) => other.Dialog === Dialog);
  return opened?.props as Props | undefined;
}

function answerAll(): void {
  for (const { Dialog, props } of openedDialogs.getState()) {
    if (answers.has(Dialog)) props.onClose(answers.get(Dialog) as never);
  }
}

openedDialogs.subscribe(answerAll);

function leave(): void {
  answers.clear();
  for (const { props } of openedDialogs.getState()) props.onClose();
}
