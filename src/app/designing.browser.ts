import type { Page } from 'playwright-core';
import { expect, test, vi } from 'vitest';
import type { WidgetNode } from '../model/widgets/widget-node.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { openProjectFile } from '../testing/open-project-file.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

test('what is repeated on a settings screen becomes a component and is changed once', async () => {
  const page = await anOpenProject();
  const button = (name: string) => page.getByRole('button', { name }).first();
  const inTree = (name: string) => page.getByRole('treeitem', { name });
  const field = (name: string) => page.getByRole('textbox', { name, exact: true });
  const moveDownTo = async (y: number) => {
    await page.getByRole('spinbutton', { name: 'Position Y' }).fill(String(y));
    await page.keyboard.press('Enter');
  };
  const canvasShows = (...texts: string[]) =>
    vi.waitFor(
      async () =>
        expect(await page.locator('.canvas-area .text-line').allTextContents()).toEqual(texts),
      { timeout: 30_000 },
    );

  await button('Label').click();
  await field('Text').fill('Volume');
  await moveDownTo(20);
  await button('Slider').click();
  await moveDownTo(60);
  await button('Switch').click();
  await moveDownTo(100);
  await inTree('Switch').click();
  await page.keyboard.press('Control+a');
  await page.getByRole('tab', { name: 'Custom Components' }).click();
  await button('Convert selected widgets into a component').click();
  // The user's own files are searched first for the names of the widgets.
  await inTree('CustomContainer').waitFor();

  await page.keyboard.press('Control+c');
  await page.keyboard.press('Control+v');
  await moveDownTo(180);
  await canvasShows('Volume', 'Volume');

  await button('Edit component').click();
  await inTree('Label').click();
  await field('Text').fill('Brightness');
  await page.keyboard.press('Control+Enter');
  await button('Undo').click();
  await canvasShows('Volume');
  await button('Redo').click();
  await button('Back to screen').click();
  await canvasShows('Brightness', 'Brightness');

  await inTree('_copy').click();
  await page.keyboard.press('Delete');
  await canvasShows('Brightness');
  await button('Undo').click();
  await canvasShows('Brightness', 'Brightness');
});

test('a widget that is thrown into a container stays there', async () => {
  const page = await anOpenProject([aWidget('lv_obj', { w: 480, h: 320 })]);
  const widgets = page.locator('[data-widget-overlay]');
  for (const [index, name] of ['Label', 'Switch', 'Checkbox'].entries()) {
    const entry = await page.locator('.palette-entry', { hasText: name }).first().boundingBox();
    const stage = await page.locator('[data-canvas-frame]').boundingBox();
    if (!entry || !stage) throw new Error('nothing to drag');
    await page.mouse.move(entry.x + 20, entry.y + 20);
    await page.mouse.down();
    await page.mouse.move(stage.x + 40, stage.y + 80 * index + 20, { steps: 3 });
    await page.mouse.up();
    await vi.waitFor(async () => expect(await widgets.count()).toBe(index + 2));
    expect(await page.locator('[data-drop-target]').count()).toBe(0);
  }
});

test('a widget of a few pixels is moved at its middle and resized beside it', async () => {
  const page = await anOpenProject([aWidget('lv_obj', { id: 'dot', x: 20, y: 20, w: 8, h: 8 })]);
  await page.locator(overlay('dot')).click();
  await pull(page, overlay('dot'), 51, 63);
  expect(await description(page, 'dot')).toBe('Container\nPosition: (71, 83)\nSize: 8×8');
  await pull(page, '.canvas-handle.se', 23, 31);
  expect(await description(page, 'dot')).toBe('Container\nPosition: (71, 83)\nSize: 31×39');
});

test('a colour can be seen once it is picked, and confirming the present one is no edit', async () => {
  const page = await anOpenProject([aWidget('lv_label', { id: 'text' })]);
  const confirm = page.getByRole('dialog').getByRole('button', { name: 'OK' });
  await page.locator(overlay('text')).click();
  const field = page.getByTitle('Background Color');
  await field.click();
  await confirm.click();
  expect(await page.getByRole('button', { name: 'Undo' }).isDisabled()).toBe(true);

  await field.click();
  await page.getByTitle('#FF9900').click();
  await confirm.click();
  expect(await field.textContent()).toBe('#FF9900100%');

  await field.click();
  await page.keyboard.type('#123456');
  await page.keyboard.press('Escape');
  // To the question.
  await page.keyboard.press('Enter');
  expect(await field.textContent()).toBe('#123456100%');
  expect(await field.evaluate((element) => element === document.activeElement)).toBe(true);
});

test('the picture of a screen shows no state that is only looked at', async () => {
  const ground = (state: string, value: string) => {
    return { property: 'bg_color', part: 'main', state, value };
  };
  const styleChanges = [ground('default', '#00FF00'), ground('pressed', '#FF0000')];
  const page = await anOpenProject([
    aWidget('lv_obj', { id: 'box', w: 200, h: 100, styleChanges }),
  ]);
  const isColoured = (place: string, colour: string) =>
    page.waitForFunction(
      ([inside, wanted]) =>
        [...document.querySelectorAll(`${inside} [data-widget-preview] *`)].some(
          (element) => getComputedStyle(element).backgroundColor === wanted,
        ),
      [place, colour] as const,
    );
  await page.locator('[data-widget-overlay]').first().click();
  await page.getByRole('combobox', { name: /state/i }).first().click();
  await page.getByRole('option', { name: /pressed/i }).click();
  await isColoured('.canvas-stage', 'rgb(255, 0, 0)');
  await page.getByRole('tab', { name: 'Screen', exact: true }).first().click();
  await isColoured('.screen-thumbnail', 'rgb(0, 255, 0)');
});

test('the key that confirms the new name of a screen does not open it', async () => {
  const page = await anOpenProject();
  const screens = page.locator('.screen-row');
  await page.getByRole('tab', { name: 'Screen', exact: true }).click();
  await page.getByRole('button', { name: 'Add Screen' }).click();
  await screens.last().click({ button: 'right' });
  await page.getByRole('menuitem', { name: 'Rename' }).click();
  await page.keyboard.type('second');
  await page.keyboard.press('Enter');
  await screens.filter({ hasText: 'second' }).waitFor();
  expect(await screens.first().getAttribute('aria-current')).toBe('true');
});

test('keys that follow at once reach what a menu or a question gives way to', async () => {
  const page = await anOpenProject([aWidget('lv_label', { id: 'title' })]);
  // The pointer stays on the canvas.
  await page.locator(overlay('title')).click();
  const text = page.getByRole('textbox', { name: 'Text', exact: true });
  await text.fill('Good');
  await page.keyboard.press('Control+o');
  await page.locator('.window.dialog').waitFor();
  await Promise.all([page.keyboard.press('Escape'), page.keyboard.type(' morning')]);
  expect(await text.inputValue()).toBe('Good morning');

  await page.getByRole('tab', { name: 'Screen', exact: true }).click();
  await page.locator('.screen-row').click({ button: 'right' });
  await page.getByRole('menuitem', { name: 'Rename' }).hover();
  await Promise.all([page.mouse.down(), page.mouse.up(), page.keyboard.type('start')]);
  expect(await page.locator('.screen-row input').inputValue()).toBe('start');
});

test('typing into a long text takes no longer than its own font needs', async () => {
  const page = await anOpenProject([aWidget('lv_label', { id: 'title' })]);
  await page.locator(overlay('title')).click();
  const text = page.getByRole('textbox', { name: 'Text', exact: true });
  await text.fill('The quick brown fox jumps over the lazy dog. '.repeat(6000));
  const [own, single] = await text.evaluate((field: HTMLTextAreaElement) => {
    const typeIn = (font: string) => {
      field.style.fontFamily = font;
      void field.scrollHeight;
      const start = performance.now();
      field.setRangeText('a', 0, 0);
      void field.scrollHeight;
      return performance.now() - start;
    };
    const times = [1, 2, 3].map(() => [typeIn(''), typeIn('Noto Sans SC Variable')]);
    return [0, 1].map((font) => Math.min(...times.map((pair) => pair[font]!)));
  });
  expect(own).toBeLessThan(4 * single!);
});

test('a picker leaves the widget in sight and gives the keys back to its field', async () => {
  const page = await anOpenProject();
  await page.getByRole('button', { name: 'Container' }).click();
  const widget = page.locator('.selection-mark');
  for (const field of [page.getByTitle('Background Color'), page.getByTitle('Select Image')]) {
    await field.press('Enter');
    const [picker, changed] = await Promise.all([
      page.getByRole('dialog').boundingBox(),
      widget.boundingBox(),
    ]);
    expect(picker && changed && isApart(picker, changed)).toBe(true);
    await page.keyboard.press('Escape');
    expect(await field.evaluate((element) => element === document.activeElement)).toBe(true);
  }
});

interface Area {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

const isApart = (a: Area, b: Area): boolean =>
  a.x + a.width <= b.x || b.x + b.width <= a.x || a.y + a.height <= b.y || b.y + b.height <= a.y;

test('keys pressed in the window of a tab edit its name, never the canvas', async () => {
  const tabPages = ['first', 'last'].map((name) => ({ id: name, name, content: '' }));
  const page = await anOpenProject([aWidget('lv_tabview', { id: 'tabs', tabPages })]);
  await page.locator('[data-widget-overlay="tabs"]').click();
  await page.getByRole('button', { name: 'first', exact: true }).click();
  await page.getByRole('button', { name: 'last', exact: true }).click();
  await page.keyboard.press('Control+a');
  await page.keyboard.press('Delete');
  await page.keyboard.type('new');
  await page.getByRole('button', { name: 'new', exact: true }).waitFor();

  // As after a press on a button that takes itself away.
  await page.evaluate(() => (document.activeElement as HTMLElement).blur());
  await page.keyboard.press('Delete');
  expect(await page.locator('[data-widget-overlay="tabs"]').count()).toBe(1);
});

test('several widgets are copied and cut together, and none is lost with its screen', async () => {
  const ids = ['a', 'b', 'c'];
  const page = await anOpenProject(
    ids.map((id, index) => aWidget('lv_btn', { id, x: 150 * index })),
  );
  const widgets = page.locator('[data-widget-overlay]');
  await widgets.first().click();
  await page.keyboard.press('Control+a');
  await page.keyboard.press('Control+c');
  await page.keyboard.press('Control+v');
  expect(await widgets.count()).toBe(6);
  await page.keyboard.press('Control+x');
  expect(await widgets.count()).toBe(3);

  await page.getByRole('tab', { name: 'Screen', exact: true }).click();
  await page.getByRole('button', { name: 'Add Screen' }).click();
  const bins = page.getByRole('button', { name: 'Delete Screen' });
  await bins.first().click();
  await page.getByRole('dialog').getByText('Its widgets (3)').waitFor();
  await page.keyboard.press('Enter');
  expect(await widgets.count()).toBe(3);
  await bins.last().click();
  await vi.waitFor(async () => expect(await bins.count()).toBe(1));
});

test('few keys lead from the tree to the name of a widget, which no menu moves', async () => {
  const page = await anOpenProject();
  const y = page.getByRole('spinbutton', { name: 'Position Y' });
  const name = page.getByRole('textbox', { name: 'Name', exact: true });
  await page.getByRole('button', { name: 'Label' }).first().click();
  const start = await y.inputValue();

  await page.keyboard.press('Alt+t');
  await page.getByRole('menuitemradio', { name: 'Dark' }).waitFor();
  await page.keyboard.press('Escape');

  await page.getByRole('tree').focus();
  const isAtName = () => name.evaluate((field) => field === document.activeElement);
  let stops = 0;
  while (stops < 10 && !(await isAtName())) {
    await page.keyboard.press('Tab');
    stops++;
  }
  expect(stops).toBeLessThan(10);
  expect(await y.inputValue()).toBe(start);
});

test('a screen that was panned away is found again', async () => {
  const page = await anOpenProject();
  const place = () => page.locator('[data-canvas-frame]').boundingBox();
  const start = await place();
  await page.mouse.move(600, 300);
  await page.keyboard.down('Control');
  await page.mouse.wheel(0, -1000);
  await page.keyboard.up('Control');
  await page.mouse.down({ button: 'middle' });
  await page.mouse.move(1200, 900);
  await page.mouse.up({ button: 'middle' });
  expect(await place()).not.toEqual(start);
  await page.getByRole('button', { name: '100%', exact: true }).click();
  await vi.waitFor(async () => expect(await place()).toEqual(start));
});

const turned = (degrees: number) => ({
  styleChanges: [
    { property: 'transform_angle', part: 'main', state: 'default', value: 10 * degrees },
  ],
});

test('in a turned container a widget follows the pointer, held at its middle or at a corner', async () => {
  const button = aWidget('lv_btn', { id: 'ok', x: 60, y: 60 });
  const box = { x: 300, y: 20, w: 200, h: 200, ...turned(90), children: [button] };
  const page = await anOpenProject([aWidget('lv_obj', box)]);
  await pull(page, overlay('ok'), 30, 50);
  expect(await description(page, 'ok')).toBe('Button\nPosition: (110, 30)\nSize: 100×40');
  await pull(page, '.canvas-handle.se', -20, 10);
  expect(await description(page, 'ok')).toBe('Button\nPosition: (110, 30)\nSize: 110×60');
});

test('a widget stays under the pointer on its way into a turned container and out again', async () => {
  const page = await anOpenProject([
    aWidget('lv_obj', { id: 'box', x: 300, y: 20, w: 200, h: 200, ...turned(30) }),
    aWidget('lv_btn', { id: 'ok', x: 20, y: 200, w: 60 }),
  ]);
  const middle = async () => {
    const { x, y, width, height } = await placeOf(page, overlay('ok'));
    return [x + width / 2, y + height / 2] as const;
  };
  for (const [dx, dy] of [
    [230, -73],
    [-217, 81],
  ] as const) {
    const [x, y] = await middle();
    await pull(page, overlay('ok'), dx, dy);
    const [newX, newY] = await middle();
    expect(Math.hypot(newX - x - dx, newY - y - dy)).toBeLessThan(6);
  }
});

test('keys take back what a slider has changed', async () => {
  const page = await anOpenProject([aWidget('lv_img', { id: 'logo' })]);
  await page.locator(overlay('logo')).click();
  const zoom = page.getByRole('slider', { name: 'Zoom' });
  const before = await zoom.inputValue();
  await zoom.click({ position: { x: 5, y: 5 } });
  expect(await zoom.inputValue()).not.toBe(before);
  await page.keyboard.press('Control+z');
  await page.locator(overlay('logo')).click();
  expect(await zoom.inputValue()).toBe(before);
});

test('keys, menus and zooming wait until the pointer lets go of a widget', async () => {
  const page = await anOpenProject([aWidget('lv_btn', { id: 'ok', x: 20, y: 20 })]);
  await pull(page, overlay('ok'), 100, 100, async () => {
    for (const key of ['Control+z', 'ArrowRight', 'Delete']) await page.keyboard.press(key);
    await page.keyboard.down('Control');
    await page.mouse.wheel(0, -500);
    await page.keyboard.up('Control');
  });
  expect(await description(page, 'ok')).toBe('Button\nPosition: (120, 120)\nSize: 100×40');
  await pull(page, overlay('ok'), 50, 50, async () => {
    await page.mouse.down({ button: 'right' });
    await page.mouse.up({ button: 'right' });
    expect(await page.getByRole('menu').count()).toBe(0);
  });
});

test('a text that was added behind the code shows once the canvas is back', async () => {
  const page = await anOpenProject([], 'v9.6.0');
  await page.getByRole('tab', { name: 'Code Preview' }).click();
  await page.getByRole('button', { name: 'Arc Label', exact: false }).click();
  await page.getByRole('tab', { name: 'Design Canvas' }).click();
  await page.locator('.canvas-area svg text:visible').first().waitFor();
});

const overlay = (id: string) => `[data-widget-overlay="${id}"]`;

async function placeOf(page: Page, selector: string) {
  const place = await page.locator(selector).boundingBox();
  if (!place) throw new Error(`no ${selector} on the canvas`);
  return place;
}

async function pull(
  page: Page,
  selector: string,
  dx: number,
  dy: number,
  meanwhile?: () => Promise<void>,
): Promise<void> {
  const place = await placeOf(page, selector);
  const [x, y] = [place.x + place.width / 2, place.y + place.height / 2];
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.move(x + dx, y + dy, { steps: 3 });
  await meanwhile?.();
  await page.mouse.up();
}

/** What the canvas says of a widget under the pointer. */
async function description(page: Page, id: string): Promise<string | null> {
  await page.mouse.move(0, 0);
  await page.hover(overlay(id));
  return page.getAttribute(overlay(id), 'title');
}

async function anOpenProject(
  widgets: readonly WidgetNode[] = [],
  lvglVersion?: string,
): Promise<Page> {
  const { address } = await startBuiltApplication(aTempFolder());
  const page = await (await startTestBrowser()).newPage({ viewport: { width: 1280, height: 800 } });
  page.setDefaultTimeout(30_000);
  const project = aProject({
    screens: [aScreen({ widgets })],
    ...(lvglVersion && { lvglVersion }),
  });
  await openProjectFile(page, address, aTempFolder(), project);
  return page;
}
