import { setTimeout as sleep } from 'node:timers/promises';
import type { Client } from '@modelcontextprotocol/sdk/client/index.js';
import { expect, test } from 'vitest';
import { anAssistantHost, connectClient } from '../testing/an-assistant-host.ts';
import { TestAssistant } from '../testing/an-assistant.ts';
import { anEditor } from '../testing/an-editor.ts';

const callsOfEach = 100;
const atOnce = 4;

test('two clients work at once, and the design holds what they were answered', async () => {
  const editor = anEditor();
  const assistant = new TestAssistant(editor);
  const host = await anAssistantHost({
    async page(command) {
      // As long as the way to the page takes: some calls are given up before they begin.
      await sleep(5);
      return assistant.answer(command);
    },
  });
  // They have the same name and count their calls alike.
  const [patient, hasty] = [await connectClient(host), await connectClient(host)];
  const [all, some] = await Promise.all([addAndRead(patient), addAndRead(hasty, 3)]);

  expect(all).toHaveLength(callsOfEach / 2);
  const { widgets } = editor;
  // What was given up may have begun by then.
  expect(widgets.map(({ id }) => id)).toEqual(expect.arrayContaining([...all, ...some]));
  for (let left = widgets.length; left > 0; left--) {
    expect(editor.widgets).toHaveLength(left);
    editor.undo();
  }
  expect(editor.state.past).toEqual([]);
});

/** Gives the ids of the widgets that it was told of. Every so many calls it gives one up. */
async function addAndRead(client: Client, givingUpEvery = Infinity): Promise<readonly string[]> {
  const ids: string[] = [];
  let count = 0;
  const work = async () => {
    while (count < callsOfEach) {
      const index = count++;
      const isEdit = index % 2 === 0;
      const call = isEdit
        ? { name: 'widget_add', arguments: { type: 'lv_btn', x: 0, y: index } }
        : { name: 'widget_tree' };
      const isGivenUp = index % givingUpEvery === givingUpEvery - 1;
      const signal = isGivenUp ? AbortSignal.timeout(index % 20) : undefined;
      const answer = client.callTool(call, undefined, { signal });
      const { isError, structuredContent } = isGivenUp
        ? await answer.catch(() => ({ isError: true, structuredContent: undefined }))
        : await answer;
      if (!isGivenUp) expect(structuredContent).not.toHaveProperty('code');
      if (isEdit && !isError) ids.push((structuredContent as { readonly id: string }).id);
    }
  };
  await Promise.all(Array.from({ length: atOnce }, work));
  return ids;
}
