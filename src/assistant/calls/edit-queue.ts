import { within } from '../within.ts';

/** Work that may go on after its answer was given. */
export interface Run<Answer> {
  readonly answer: Promise<Answer>;
  /** When the work has really ended. */
  readonly end: Promise<unknown>;
}

// A plug-in that hangs must not block every edit for ever.
const maxOverrunMs = 60_000;

/** Lets one piece of work run at a time, in the order of their coming. */
export class EditQueue {
  #last: Promise<unknown> = Promise.resolve();

  run<Answer>(start: () => Run<Answer>): Promise<Answer> {
    const run = this.#last.then(start);
    this.#last = run.then(endOf, () => {});
    return run.then(({ answer }) => answer);
  }
}

async function endOf({ answer, end }: Run<unknown>): Promise<void> {
  await answer.catch(() => {});
  await within(maxOverrunMs, end).catch(() => {});
}
