/*
 * Runs DesignSession through its public methods, without a client or a tool runtime, and checks
 * the question sets it draws on. The second test is one long sequence on a single session with a
 * clock set by hand, so its steps depend on the order they stand in.
 */
import { expect, onTestFinished, test } from 'vitest';
import { replaceClock } from '../../base/clock.ts';
import { screenKinds } from '../../design-kit/directions/kinds.ts';
import { DesignSession, type DesignStartArgs } from './design-session.ts';
import { designQuestionSets } from './question-sets.ts';

/**
 * Gives the data of a success or the error of a failure, so that a test can match either without
 * unwrapping it first.
 */
const asked = (session: DesignSession, args: Partial<DesignStartArgs> = {}) => {
  const answer = session.handle({ request: 'a clock', ...args });
  return (answer.ok ? answer.data : answer.error) as Record<string, string>;
};

test('the questions can be answered by letters', () => {
  // A single question from the client replaces both content questions of the pin set, so the
  // interactions move up to number 3; they still come from the set.
  const questions = [{ question: 'Round or square?', options: ['Round', 'Square'] }];
  expect(asked(new DesignSession(), { kind: 'pin', questions }).message).toBe(
    `Before I design, a few quick questions (reply with the letters or in your own words):

1. Design style
   A. Safe: the built-in themes and layouts of Tarnwick first; tidy and common
   B. Individual: the AI designs freely; more distinctive, depends on the AI
   C. You decide (treated as Safe)
2. Round or square?
   A. Round
   B. Square
3. Which interactions? (pick any)
   A. OK goes to the home screen
   B. Cancel goes back
   C. A hint appears after a wrong entry
   D. A backspace key

I start designing once you have answered; add anything else you want.`,
  );
});

test('only an answer of the user to the last questions counts, for thirty minutes after each use', () => {
  let minutes = 0;
  onTestFinished(replaceClock(() => 1e12 + minutes * 60_000));
  const session = new DesignSession();
  const first = asked(session).askId;
  // Asking again makes the first askId outdated.
  const { askId } = asked(session);
  const style = 'individual';
  expect(asked(session, { style })).toMatchObject({ code: 'precondition-failed' });
  expect(asked(session, { style, askId: first, userReply: 'B' })).toMatchObject({
    message: `Unknown or outdated askId "${first}".`,
  });
  // A refused reply leaves the question pending, which is why the same askId still works in the
  // next call.
  expect(asked(session, { style, askId, userReply: ' ' })).toMatchObject({
    message: 'userReply is missing.',
  });
  const interactions = ['a tap wakes it'];
  const started = asked(session, { style, askId, userReply: 'B', interactions });
  expect(started).toMatchObject({ status: 'started', style });
  expect(started.next).toContain('at least the interactions the user asked for: a tap wakes it.');

  // Both calls at minute 29 renew the thirty minutes. The forced one only asks and renews nothing,
  // so at 58 the age is 29 and the session is open; at 59 it is 30, which is no longer below the
  // limit. isOpen itself doesn't renew either.
  minutes = 29;
  expect(asked(session).status).toBe('already-started');
  // What a tap does was said of the clock.
  const { next } = asked(session, { request: 'a settings screen' });
  expect(next).toContain('were given for');
  expect(next).not.toContain('at least the interactions');
  expect(asked(session, { force: true }).status).toBe('ask-user');
  minutes = 58;
  expect(session.isOpen()).toBe(true);
  minutes = 59;
  expect(session.isOpen()).toBe(false);
  expect(asked(session).status).toBe('ask-user');
});

test.each(screenKinds)('%s asks the same in both languages', (kind) => {
  const { en, zh } = designQuestionSets[kind];
  const shape = ({ content, interactions }: typeof en) => [
    content.map(({ options }) => options.length),
    interactions.length,
  ];
  // Two content questions with four options each, and four interactions.
  expect(shape(en)).toEqual([[4, 4], 4]);
  expect(shape(zh)).toEqual(shape(en));
});
