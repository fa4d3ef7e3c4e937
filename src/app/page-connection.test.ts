/*
 * Checks that publishApi puts an empty filter into both list calls; the outgoing messages are
 * collected in an array and nothing answers them, so the returned promises are dropped.
 */
import { expect, test } from 'vitest';
import type { PageMessage } from '../bridge/messages.ts';
import { PageBridge } from '../bridge/page-bridge.ts';
import { publishApi } from './page-connection.ts';

test('a list without a filter asks with an empty one', () => {
  const sent: PageMessage[] = [];
  const api = publishApi(new PageBridge((message) => sent.push(message)));
  void api.exampleList();
  void api.deviceTemplateList();
  expect(sent).toMatchObject([
    { name: 'exampleList', args: [{}] },
    { name: 'deviceTemplateList', args: [{}] },
  ]);
});
