/*
 * Starts several instances within one process, on real temporary folders, and checks that
 * becomeOnlyInstance gives true to one start per folder. The callback of that one receives the
 * Launch of later starts, while the others get false. Some tests first leave behind what a crashed
 * or broken start would.
 */
import { once } from 'node:events';
import { mkdirSync, utimesSync, writeFileSync } from 'node:fs';
import { connect } from 'node:net';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { privateAddress } from '../server/private-address.ts';
import type { Launch } from './launch-arguments.ts';
import { becomeOnlyInstance } from './single-instance.ts';

const aLaunch = (...args: string[]): Launch => ({
  args: ['host.js', ...args],
  workingFolder: '/w',
});

test('of starts at the same moment one wins, and hears of all others', async () => {
  const userData = aTempFolder();
  const launches = ['a', 'b', 'c', 'd'].map((name) => aLaunch(name));
  const heard: Launch[] = [];

  const wins = await Promise.all(
    launches.map((launch) => becomeOnlyInstance(userData, launch, (other) => heard.push(other))),
  );

  expect(wins.filter(Boolean)).toHaveLength(1);
  const others = launches.filter((_, index) => !wins[index]);
  // A launch may arrive after the start that sent it has its answer, so this waits.
  await vi.waitFor(() => expect(heard).toHaveLength(3));
  // Compared as sets, since the order of arrival is not fixed.
  expect(new Set(heard.map(({ args }) => args[1]))).toEqual(
    new Set(others.map(({ args }) => args[1])),
  );
});

test.each([
  ['long ago', -60_000],
  ['before the clock was set back', 60_000],
])('what an instance has left that crashed %s is in nobody’s way', async (_, ageMs) => {
  const userData = aTempFolder();
  const instance = join(userData, 'instance');
  mkdirSync(instance);
  writeFileSync(join(instance, 'socket'), '');
  writeFileSync(join(instance, 'lock'), '');
  // -60,000 makes the lock a minute old; 60,000 dates it a minute ahead, as after the clock was
  // set back.
  const time = new Date(Date.now() + ageMs);
  utimesSync(join(instance, 'lock'), time, time);

  expect(await becomeOnlyInstance(userData, aLaunch(), () => {})).toBe(true);
});

test('a start that ends while it hands over is not taken for one', async () => {
  const userData = aTempFolder();
  const heard: Launch[] = [];
  await becomeOnlyInstance(userData, aLaunch(), (launch) => heard.push(launch));
  // Connects by hand to the running instance and ends in the middle of the JSON. Waiting for the
  // close keeps this connection ahead of the real start below.
  const broken = connect(privateAddress(join(userData, 'instance')));
  await once(broken.end('{"args": ['), 'close');
  await becomeOnlyInstance(userData, aLaunch('next'), () => {});
  // Exactly one entry: the broken text was dropped, and the instance still listens afterwards.
  await vi.waitFor(() => expect(heard).toEqual([aLaunch('next')]));
});

test('instances with data of their own do not meet, however long the paths are', async () => {
  // The name alone has 120 characters, more than the 108 bytes that Linux allows for the path of a
  // Unix socket.
  const folder = join(aTempFolder(), 'long'.repeat(30));
  const start = (name: string) => becomeOnlyInstance(join(folder, name), aLaunch(), () => {});

  // The starts run one after another, so the third finds 'a' taken while 'b' did not get in its
  // way.
  expect([await start('a'), await start('b'), await start('a')]).toEqual([true, true, false]);
});
