/*
 * Checks when LaunchFiles holds a path back and when it sends it as an event, with a fake page on
 * a real bridge.
 */
import { expect, test } from 'vitest';
import { connectFakePage } from '../../testing/fake-page.ts';
import { HostBridge } from '../server/host-bridge.ts';
import { LaunchFiles } from './launch-files.ts';

test('a page gets the latest file when it asks, and later ones as they come', () => {
  const bridge = new HostBridge({ write() {} });
  const files = new LaunchFiles(bridge, 'first');
  const page = connectFakePage(bridge);

  files.open('second');
  // Nobody has called take yet, so 'second' replaces 'first' and waits without an event.
  expect(page.takeEvents()).toEqual([]);
  expect([files.take(), files.take()]).toEqual(['second', null]);

  files.open('third');
  expect(page.takeEvents()).toEqual([['onOpenFile', 'third']]);
  expect(files.take()).toBeNull();
});

test('a file that comes while the page is loaded again is not lost', () => {
  const bridge = new HostBridge({ write() {} });
  const files = new LaunchFiles(bridge, undefined);
  const page = connectFakePage(bridge);
  files.take();
  // Leaving resets what take had set, so 'late' waits for the next page.
  page.leave();

  files.open('late');
  connectFakePage(bridge);
  expect(files.take()).toBe('late');
});
