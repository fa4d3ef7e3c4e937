/*
 * Drives the built application in a real browser and checks what dragging does to lists, the
 * palette, the canvas, the widget tree and windows. Each test asks anOpenProject for a page that
 * shows a project made for it. dragTo plays the mouse and swipe the finger; both measure their two
 * places through placeOf before they press, so the elements have to be visible by then. What holds
 * only during a drag is checked in the meanwhile callback, which runs between the last move and
 * the release.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { openProjectFile } from '../testing/open-project-file.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

const variant = { language: '', fontFile: 'preset:montserrat', size: 14 };

test('what stands in a list is dragged to another place, unless Escape ends that', async () => {
  const page = await anOpenProject({
    screens: ['first', 'second', 'third'].map((id) => aScreen({ id, name: id })),
    i18n: {
      fallbackLanguage: 'en',
      languages: ['en', 'de', 'fr'].map((code) => ({ code, displayName: code })),
      entries: [{ key: 'hello', values: {} }],
    },
    typographies: [{ id: 'Body', variants: [variant] }],
    typographyGroups: ['Large'],
  });
  // Playwright ignores exact for a regular expression, so /^Fonts/ also finds a tab whose name
  // goes on after that word, while plain names have to match whole.
  const open = (name: string | RegExp) => page.getByRole('tab', { name, exact: true }).click();
  // Gives a function and not a result, because the same reading is needed before the drag, after
  // Escape and again and again in expect.poll.
  const texts = (selector: string) => () => page.locator(selector).allInnerTexts();
  const check = async (
    read: () => Promise<readonly string[]>,
    [from, to]: readonly [string, string],
    expected: readonly string[],
  ) => {
    // The same drag runs twice. Escape comes before the release at first, so the order must be the
    // old one; the second run ends normally, and its result is polled because it may take a moment
    // to show.
    const before = await read();
    await dragTo(page, from, to, { meanwhile: () => page.keyboard.press('Escape') });
    expect(await read()).toEqual(before);
    await dragTo(page, from, to);
    await expect.poll(read).toEqual(expected);
    expect(await page.locator('[data-dragged], [data-drop-target], [popover]').count()).toBe(0);
  };

  await open('Screen');
  const screen = '.screen-row:has-text';
  // Dropped on the last row, the first one lands behind it, and the other two move up.
  await check(
    texts('.screen-row .row-name'),
    [`${screen}("first")`, `${screen}("third")`],
    ['second', 'third', 'first'],
  );

  await open('Multilingual');
  const language = '.language-header:has-text';
  // In this direction the dragged one lands in front of its target: en, de, fr becomes fr, en, de.
  await check(
    texts('.language-header'),
    [`${language}("fr")`, `${language}("en")`],
    ['fr', 'en', 'de'],
  );

  await open('Resources');
  await open(/^Fonts/);
  // Only rows within the section Large are read, so Body has to change its section here and not
  // merely its position.
  await check(
    texts('.typography-sections section:has-text("Large") .typography-row > :first-child'),
    ['.typography-row:has-text("Body")', '.typography-group:has-text("Large")'],
    ['Body'],
  );
});

test('a list scrolls while something is dragged to its edge, and a finger can do the same', async () => {
  const ids = Array.from({ length: 30 }, (_, index) => `screen_${index}`);
  const page = await anOpenProject({ screens: ids.map((id) => aScreen({ id, name: id })) });
  // Without a rest the movement scrolls the palette instead of lifting the entry.
  await swipe(page, '.palette-entry:has-text("Canvas")', '.palette-entry', 0);
  const palette = page.locator('.palette-list');
  await expect.poll(() => palette.evaluate((element) => element.scrollTop)).toBeGreaterThan(100);

  await page.getByRole('tab', { name: 'Screen', exact: true }).click();
  const list = page.locator('.screen-list');
  const firstRow = '.screen-row:first-child';
  const scrolled = () => list.evaluate((element) => element.scrollTop);
  const firstName = () => page.locator(`${firstRow} .row-name`).innerText();

  // The pointer stays 4 px above the lower edge of the list, and the button is held until the list
  // has scrolled by more than 100 px on its own.
  await dragTo(page, firstRow, '.screen-list', {
    atBottom: true,
    meanwhile: () => expect.poll(scrolled).toBeGreaterThan(100),
  });
  expect(await firstName()).toBe('screen_1');

  await list.evaluate((element) => element.scrollTo(0, 0));
  // screen_0 has left the top, so the fourth row is now screen_4. A start that is 400 ms old makes
  // the same kind of movement a drag.
  await swipe(page, '.screen-row:nth-child(4)', firstRow, 400);
  await expect.poll(firstName).toBe('screen_4');
  expect(await scrolled()).toBe(0);

  // The list goes on scrolling when the finger has left, so this comes last.
  await swipe(page, '.screen-row:nth-child(4)', firstRow, 0);
  await expect.poll(scrolled).toBeGreaterThan(0);
  // Along the same path but without the rest, the list has moved and the rows have kept their
  // order.
  expect(await firstName()).toBe('screen_4');
});

test('a dragged widget is lifted off the canvas, not off the pictures of the screens', async () => {
  const widgets = [aWidget('lv_btn', { id: 'ok', x: 20, y: 20 })];
  const page = await anOpenProject({ screens: [aScreen({ widgets })] });
  await page.getByRole('tab', { name: 'Screen', exact: true }).click();
  // The small picture in the screen list carries the same data-widget-offset as the widget on the
  // canvas. The drag waits until both can be confused; otherwise the test could pass too early.
  await page.locator('.screen-row [data-widget-offset=ok]').waitFor({ state: 'attached' });
  await dragTo(page, '[data-widget-overlay=ok]', '[data-canvas-frame]', {
    async meanwhile() {
      const lifted = page.locator('.lifted-widgets > *');
      expect(await lifted.count()).toBe(1);
      expect(await lifted.getAttribute('data-widget-offset')).toBe('ok');
    },
  });
});

test('the line in the tree shows above which row the dragged one will stand', async () => {
  const inner = ['x', 'y'].map((id) => aWidget('lv_btn', { id }));
  const widgets = [
    aWidget('lv_btn', { id: 'a' }),
    aWidget('lv_obj', { id: 'box', children: inner }),
    aWidget('lv_btn', { id: 'b' }),
    aWidget('lv_btn', { id: 'c' }),
  ];
  const page = await anOpenProject({ screens: [aScreen({ widgets })] });
  await page.getByRole('button', { name: 'Pop Out' }).nth(1).click();
  await page.getByRole('button', { name: 'Expand All' }).click();
  // Sorting by vertical position gives the order that is seen, whatever the order of the elements
  // in the document.
  const rows = () =>
    page
      .locator('[data-tree-row]')
      .evaluateAll((all) =>
        all
          .sort((a, b) => a.getBoundingClientRect().y - b.getBoundingClientRect().y)
          .map((row) => row.getAttribute('data-tree-row') ?? ''),
      );
  // The topmost row is none of the widgets and is cut off. The tree shows the last widget first,
  // within box as well: a, box, b, c reads c, b, box, a from above.
  expect((await rows()).slice(1)).toEqual(['c', 'b', 'box', 'y', 'x', 'a']);
  const row = (key: string) => `[data-tree-row="${key}"]`;
  // Each drag starts from what the one before left: c b box y x a becomes a c b box y x, then c b
  // a box y x, then b a box c y x, and finally a box c y x b. The marked row need not be the one
  // under the pointer, and "after" serves where no row follows.
  for (const [from, to, line] of [
    ['a', 'c', 'before c'],
    ['a', 'b', 'before box'],
    ['c', 'x', 'before y'],
    ['b', 'box', 'after x'],
  ] as const) {
    await dragTo(page, row(from), row(to), {
      atBottom: true,
      async meanwhile() {
        const marked = page.locator('[data-drop-target][data-tree-row]');
        // getAttribute fails if several elements match, so this also requires that a single row is
        // marked.
        const placement = await marked.getAttribute('data-drop-target');
        expect(`${placement} ${await marked.getAttribute('data-tree-row')}`).toBe(line);
      },
    });
  }
  expect((await rows()).slice(1)).toEqual(['a', 'box', 'c', 'y', 'x', 'b']);
});

test('what the palette has greyed out can’t be dragged', async () => {
  const components = ['card', 'lamp'].map((id) => ({ id, name: id, w: 100, h: 60, widgets: [] }));
  const page = await anOpenProject({ components });
  await page.getByRole('tab', { name: 'Custom Components', exact: true }).click();
  await page.getByRole('tab', { name: 'Widgets', exact: true }).click();
  await page.getByRole('button', { name: 'Custom Components', exact: true }).click();
  // With no disabled entry on the page, placeOf would fail, so the check below can't pass for want
  // of something to drag.
  await dragTo(page, '.palette-entry:disabled', '[data-canvas-frame]', {
    async meanwhile() {
      expect(await page.locator('[data-dragged], [popover]').count()).toBe(0);
    },
  });
});

test('a window goes back to its place with Escape', async () => {
  const page = await anOpenProject({});
  await page.getByRole('button', { name: 'Pop Out' }).first().click();
  const place = () => page.locator('.window.floating').boundingBox();
  const before = await place();
  await dragTo(page, '.window-header', '[data-canvas-frame]', {
    async meanwhile() {
      // Shows that the window has really moved, without which the comparison at the end would
      // prove nothing. The release that follows Escape must not move it again.
      expect(await place()).not.toEqual(before);
      await page.keyboard.press('Escape');
    },
  });
  expect(await place()).toEqual(before);
});

interface DragOptions {
  readonly atBottom?: boolean;
  /** Before the button is released. */
  readonly meanwhile?: () => Promise<void>;
}

/** Drags an element to the middle of another one, or to its lower edge. */
async function dragTo(
  page: Page,
  from: string,
  to: string,
  { atBottom = false, meanwhile }: DragOptions = {},
): Promise<void> {
  // Measured before the button goes down, so rows that shift during the drag don't change the aim.
  // The mouse works with coordinates and scrolls nothing into view.
  const [start, end] = [await placeOf(page, from), await placeOf(page, to)];
  await page.mouse.move(start.x + start.width / 2, start.y + start.height / 2);
  await page.mouse.down();
  // For a target at y 100 with a height of 30 this is 126 at the bottom, or 117, just below the
  // middle.
  const y = atBottom ? end.y + end.height - 4 : end.y + end.height / 2 + 2;
  // Several steps send several move events, as a hand would, instead of one jump.
  await page.mouse.move(end.x + end.width / 2, y, { steps: 4 });
  await meanwhile?.();
  await page.mouse.up();
}

/** Moves a finger that has rested for a while, which only its time stamps say. */
async function swipe(page: Page, from: string, to: string, restMs: number): Promise<void> {
  const [start, end] = [await placeOf(page, from), await placeOf(page, to)];
  // Touches with time stamps of their own go through the DevTools protocol, which ties this helper
  // to Chromium.
  const screen = await page.context().newCDPSession(page);
  // The protocol counts in seconds. A start sent with agoMs 400 is stamped 0.4 s into the past, so
  // the rest costs no waiting.
  const touch = (type: 'touchStart' | 'touchMove', y: number, agoMs = 0) =>
    screen.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: [{ x: start.x + 100, y }],
      timestamp: (Date.now() - agoMs) / 1000,
    });
  await touch('touchStart', start.y + 20, restMs);
  // From a start at y 200 to an end at 50, the finger begins at 220, passes 178.75 and stops at
  // 55, which is 5 px into the target.
  for (const share of [0.25, 0.5, 0.75, 1]) {
    await touch('touchMove', start.y + 20 + share * (end.y - start.y - 15));
  }
  await screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

async function placeOf(page: Page, selector: string) {
  // boundingBox waits for the element to exist and gives null if it isn't visible; the error then
  // names the selector.
  const place = await page.locator(selector).first().boundingBox();
  if (!place) throw new Error(`no ${selector} on the page`);
  return place;
}

async function anOpenProject(fields: Partial<ProjectDocument>): Promise<Page> {
  const { address } = await startBuiltApplication(aTempFolder());
  // The fixed size keeps the layout, and with it the measured places, the same from run to run.
  const page = await (await startTestBrowser()).newPage({ viewport: { width: 1500, height: 800 } });
  page.setDefaultTimeout(30_000);
  await openProjectFile(page, address, aTempFolder(), aProject(fields));
  return page;
}
