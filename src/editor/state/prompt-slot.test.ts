import { expect, test } from 'vitest';
import { createPromptSlot } from './prompt-slot.ts';

test('a question without a dialog is answered at once', async () => {
  expect(await createPromptSlot<string, string>('otherwise').request('go on?')).toBe('otherwise');
});

test('a second question does not disturb the one that is being asked', async () => {
  const slot = createPromptSlot<string, string>('otherwise');
  const asked: { question: string; answer: (answer: string) => void }[] = [];
  slot.register((question, answer) => asked.push({ question, answer }));

  const first = slot.request('first');
  expect(await slot.request('second')).toBe('otherwise');
  asked[0]?.answer('yes');
  expect(await first).toBe('yes');

  void slot.request('third');
  expect(asked.map(({ question }) => question)).toEqual(['first', 'third']);
});
