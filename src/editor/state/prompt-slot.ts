import { useEffect, useState } from 'react';

/** Shows a question and hands over the answer. */
export type PromptOpener<Question, Answer> = (
  question: Question,
  answer: (answer: Answer) => void,
) => void;

export interface PromptSlot<Question, Answer> {
  /** The dialog that answers from now on, or none. */
  readonly register: (opener: PromptOpener<Question, Answer> | undefined) => void;
  readonly request: (question: Question) => Promise<Answer>;
}

/**
 * Where code without a place on the page asks the user something. While there is no dialog, or it
 * still waits for another answer, the caller gets `otherwise`.
 */
export function createPromptSlot<Question, Answer>(
  otherwise: Answer,
): PromptSlot<Question, Answer> {
  let opener: PromptOpener<Question, Answer> | undefined;
  let isWaiting = false;
  return {
    register(next) {
      opener = next;
    },
    async request(question) {
      const open = opener;
      if (!open || isWaiting) return otherwise;
      isWaiting = true;
      const answer = await new Promise<Answer>((resolve) => open(question, resolve));
      isWaiting = false;
      return answer;
    },
  };
}

/**
 * The dialog's end of a slot: the question to show, while there is one, and the way to answer it.
 * A question that another one replaces, or whose dialog leaves the page, gets the refusal: whoever
 * asked would wait for ever.
 */
export function usePrompt<Question, Answer>(
  register: PromptSlot<Question, Answer>['register'],
  refusal: NoInfer<Answer>,
) {
  const [asked, setAsked] = useState<Asked<Question, Answer>>();
  useEffect(() => {
    let waiting: ((answer: Answer) => void) | undefined;
    const answer = (given: Answer) => {
      const answerNow = waiting;
      waiting = undefined;
      setAsked(undefined);
      answerNow?.(given);
    };
    register((question, next) => {
      answer(refusal);
      waiting = next;
      setAsked({ question, answer });
    });
    return () => {
      register(undefined);
      answer(refusal);
    };
  }, [register, refusal]);
  return asked;
}

interface Asked<Question, Answer> {
  readonly question: Question;
  readonly answer: (answer: Answer) => void;
}
