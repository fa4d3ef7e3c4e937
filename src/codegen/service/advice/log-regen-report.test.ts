/*
 * Checks which messages with files a report causes, and how long their lists get.
 */
import { expect, test } from 'vitest';
import { logRegenReport } from './log-regen-report.ts';

test('a long list of files is cut short', () => {
  const lists: unknown[] = [];
  logRegenReport(
    { send: (_event, { messageParams }) => lists.push(messageParams?.files) },
    {
      created: [],
      updated: [],
      unchanged: 0,
      removed: ['1', '2', '3', '4', '5', '6', '7', '8', '9', '10'],
      preservedCustom: [],
      createdCustom: ['1', '2', '3', '4', '5', '6', '7', '8'],
      modifiedByUser: [],
    },
  );
  // The summary has no files, the empty list of updates logs nothing, and ten removed files show
  // eight.
  expect(lists).toEqual([undefined, '1, 2, 3, 4, 5, 6, 7, 8, … (+2)', '1, 2, 3, 4, 5, 6, 7, 8']);
});
