/*
 * Lets two MCP clients work at the same moment through a real assistant host, and compares the
 * design with what the clients were told. The host hands its commands to a test assistant, which
 * works on an editor in the same process, so the tests can look at the state directly. The first
 * test checks that answered edits are all there and can each be undone. The second keeps changing
 * the open project and screen under the clients, and each label carries as its text the place that
 * it was meant for.
 */
import { setTimeout as sleep } from 'node:timers/promises';
import type { Client } from '@modelcontextprotocol/sdk/client/index.js';
import { expect, test } from 'vitest';
import { switchScreen } from '../editor/state/actions/document-switching.ts';
import { createProject } from '../editor/state/actions/lifecycle.ts';
import { walkWidgets } from '../model/widgets/widget-tree.ts';
import { TestAssistant } from '../testing/an-assistant.ts';
import { anAssistantHost, connectClient } from '../testing/an-assistant-host.ts';
import { anEditor } from '../testing/an-editor.ts';
import { aProject, aScreen } from '../testing/records.ts';

/**
 * Even calls are edits, so a client that gives nothing up adds 50 widgets.
 */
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

  // This client gave up no call, so every edit of its has to have been answered with an id.
  expect(all).toHaveLength(callsOfEach / 2);
  const { widgets } = editor;
  // What was given up may have begun by then.
  expect(widgets.map(({ id }) => id)).toEqual(expect.arrayContaining([...all, ...some]));
  // Each undo has to take away exactly one widget. With the last one the history is empty, so no
  // edit left a second step or shared one with another.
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
  await client.callTool({ name: 'widget_tree' });
  // Four of these run at once and share the counter. Nothing is awaited between the comparison and
  // the increment, so no index is used twice and the count stops at 100.
  const work = async () => {
    while (count < callsOfEach) {
      const index = count++;
      const isEdit = index % 2 === 0;
      const call = isEdit
        ? { name: 'widget_add', arguments: { type: 'lv_btn', x: 0, y: index } }
        : { name: 'widget_tree' };
      // With 3 this holds for 2, 5, 8 and so on. With Infinity the remainder is the index itself,
      // which never equals Infinity, so no call is given up.
      const isGivenUp = index % givingUpEvery === givingUpEvery - 1;
      // The limits run from 0 to 19 ms, while the way to the page takes about 5: some calls end
      // before their edit begins, others after it.
      const signal = isGivenUp ? AbortSignal.timeout(index % 20) : undefined;
      const answer = client.callTool(call, undefined, { signal });
      // Giving up rejects the call. It then counts as an error, so no id is noted, whether or not
      // the widget was made.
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

const screens = ['alarm', 'dose', 'history'];
const dial = { id: 'dial', name: 'dial', w: 100, h: 100, widgets: [] };
const workMs = 4000;

// Calls made at the same moment may come apart where the machine stands still for half a second.
test('each edit lies where its caller meant it, or is refused', { retry: 1 }, async () => {
  const editor = anEditor({ kzProject: null, projectOpened: false });
  const assistant = new TestAssistant(editor);
  const host = await anAssistantHost({ page: (command) => assistant.answer(command) });
  const end = performance.now() + workMs;
  const isOver = () => performance.now() > end;

  // Another project can have screens with the same ids and names.
  const projects = ['pump', 'oven'].map((name) =>
    aProject({
      projectInfo: { name, createdAt: '', modifiedAt: '' },
      screens: screens.map((id) => aScreen({ id, name: id })),
      components: [dial],
    }),
  );
  const clients = [await connectClient(host), await connectClient(host)];
  const answers = clients.map((client) => labelWhatIsMeant(client, isOver));
  const closed: (typeof projects)[number][] = [];
  while (!isOver()) {
    // Nothing is awaited between this and the replacement, so no edit can reach the old project
    // after it was noted.
    if (editor.state.kzProject) closed.push(editor.state.kzProject);
    const project = anyOf(projects);
    editor.run(createProject, project, `/${project.projectInfo.name}.kzlvgl`);
    // Pauses of 10 ms on average leave a project open for about a fifth of a second, long enough
    // for some edits and short enough to interrupt others.
    for (let i = 0; i < 20; i++) {
      await sleep(20 * Math.random());
      editor.run(switchScreen, anyOf([...screens, 'component:dial']));
    }
  }
  // The clients may still be finishing their last edits when the time is up, so the last project
  // is noted only after both are done.
  const counts = await Promise.all(answers);
  if (editor.state.kzProject) closed.push(editor.state.kzProject);

  const places = closed.flatMap(({ projectInfo, screens, components = [] }) =>
    [...screens, ...components].flatMap(({ id, widgets }) =>
      [...walkWidgets(widgets)].map(({ properties }) => ({
        meant: properties.text,
        place: `${projectInfo.name} ${id}`,
      })),
    ),
  );
  expect(places.filter(({ meant, place }) => meant !== place)).toEqual([]);
  // The numbers have to agree too: an edit that was reported but lost, or refused but made, would
  // not show in the comparison of places.
  expect(places).toHaveLength(counts.reduce((sum, { made }) => sum + made, 0));
  // Each client must have met both outcomes, or the run would have said nothing about one of them.
  for (const { made, refused } of counts) expect(Math.min(made, refused)).toBeGreaterThan(0);
});

const anyOf = <Item>(items: readonly Item[]): Item =>
  items[Math.floor(items.length * Math.random())] as Item;

/** Opens one screen or component after another, and adds labels that say where they are meant to be. */
async function labelWhatIsMeant(client: Client, isOver: () => boolean) {
  let made = 0;
  let refused = 0;
  const call = async (name: string, args: object) => {
    const answer = await client.callTool({ name, arguments: { ...args } });
    return answer as { isError?: boolean; structuredContent: { details?: Refusal } };
  };
  while (!isOver()) {
    const { structuredContent } = await client.callTool({ name: 'project_get_info' });
    let { name: project } = structuredContent as { readonly name?: string };
    const id = anyOf([...screens, dial.id]);
    const open = () => call(id === dial.id ? 'component_open' : 'screen_set_active', { id });
    let opened = await open();
    if (opened.isError) {
      // The project changed since it was asked for. The refusal tells which one is open now, so
      // the labels are meant for that one and opening is tried once more.
      project = opened.structuredContent.details?.open?.project;
      opened = await open();
    }
    // Goes on adding without asking what is open, so a switch by the user has to be noticed by the
    // host's side. The first refusal ends the loop, and otherwise it ends by chance after about
    // three rounds.
    for (let isThere = !opened.isError; isThere;) {
      const text = `${project} ${id}`;
      const label = (x: number) => ({ type: 'lv_label', x, y: 0, properties: { text } });
      const edits = await Promise.all([1, 2, 3].map((x) => call('widget_add', label(x))));
      const failures = edits.filter(({ isError }) => isError);
      made += edits.length - failures.length;
      refused += failures.length;
      isThere = failures.length === 0 && Math.random() < 0.7;
    }
  }
  return { made, refused };
}

/**
 * Only the part of a refusal's details that is read here.
 */
interface Refusal {
  readonly open?: { readonly project: string };
}
