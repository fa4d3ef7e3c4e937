/*
 * Queues the questions that arrive from the host and draws the oldest, as a message box or as a
 * file dialog. The answer goes back under the question's id and takes it off the queue, which
 * brings up the next one.
 */
import { useEffect, useState } from 'react';
import type { DialogAnswer, DialogQuestion } from '../../../bridge/dialog-questions.ts';
import { hostWindow } from '../../state/host-window.ts';
import { useShell } from '../shell-store.ts';
import './host-dialogs.css';

/** Draws what the host asks the user, one question after the other. */
export function HostDialogs() {
  const [questions, setQuestions] = useState<readonly DialogQuestion[]>([]);
  useEffect(
    () => hostWindow()?.onDialogAsked((question) => setQuestions((open) => [...open, question])),
    [],
  );
  const rest = useShell((state) => state.rest);
  const [question] = questions;
  // Until `rest` is set, questions only gather in the queue.
  if (!question || !rest) return null;
  const answer = (given: DialogAnswer) => {
    hostWindow()?.answerDialog(question.id, given);
    setQuestions((open) => open.filter(({ id }) => id !== question.id));
  };
  return question.kind === 'ask' ? (
    <rest.MessageBox key={question.id} options={question.options} onAnswer={answer} />
  ) : (
    <rest.FileDialog key={question.id} question={question} onAnswer={answer} />
  );
}
