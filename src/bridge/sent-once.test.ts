/*
 * Sends messages from a ListSender through the real encoding and decoding into a ListReceiver, and
 * checks what arrives and how many bytes it took. Both ends remember the last lists, so the order
 * of the sends within a test matters.
 */
import { expect, test } from 'vitest';
import { aProject, aScreen } from '../testing/records.ts';
import { decodeMessage, encodeMessage } from './message-codec.ts';
import type { PageMessage } from './messages.ts';
import { ListReceiver, ListSender } from './sent-once.ts';

/**
 * Each name alone takes 10,000 bytes, so a message's size tells how many screens went whole.
 */
const [a, b, c] = ['a', 'b', 'c'].map((id) => aScreen({ id, name: id.repeat(10_000) }));
const before = aProject({ screens: [a!, b!] });
const after = aProject({ screens: [c!, b!, a!], components: [] });

test('a screen goes to the host once, and arrives with every project', () => {
  const send = aConnection();
  expect(send(['demo.kzlvgl', before])).toMatchObject({ args: ['demo.kzlvgl', before] });
  const sent = send([{ project: after, projectDir: '/demo' }]);
  expect(sent.args).toEqual([{ project: after, projectDir: '/demo' }]);
  // Only c is new here; a second whole screen would take it past 20,000.
  expect(sent.size).toBeLessThan(11_000);
  expect(send([{ project: null }, before]).args).toEqual([{ project: null }, before]);
});

test('a message that got lost costs no later project a screen', () => {
  const send = aConnection();
  send([before]);
  // Packing has already numbered c when this throws. Unless the sender forgets that, the next send
  // gives a number the receiver never got.
  expect(() => send([after], true)).toThrow('lost');
  expect(send([after]).args).toEqual([after]);
});

function aConnection() {
  const [sender, receiver] = [new ListSender(), new ListReceiver()];
  return (args: unknown[], isLost = false) => {
    let bytes = new Uint8Array();
    sender.send({ kind: 'notice', name: 'save', args }, (packed) => {
      if (isLost) throw new Error('lost');
      bytes = encodeMessage(packed);
    });
    const arrived = receiver.unpack(decodeMessage(bytes) as PageMessage);
    return { size: bytes.length, args: 'args' in arrived ? arrived.args : [] };
  };
}
