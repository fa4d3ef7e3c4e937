import { cpSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { uiLanguages } from '../editor/i18n/texts.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

test.each(uiLanguages)('each panel of a small window can be read in %s', async (language) => {
  const folder = aTempFolder();
  cpSync('examples/washing-machine', folder, { recursive: true });
  const { address } = await startBuiltApplication(aTempFolder());
  const page = await (await startTestBrowser()).newPage({ viewport: { width: 1024, height: 700 } });
  await page.goto(address);
  await page.getByRole('radio').nth(uiLanguages.indexOf(language)).click();
  await page.locator('.primary').last().click();
  await page.keyboard.press('Control+o');
  await page.locator('.file-path input').fill(join(folder, 'washing-machine.kzlvgl'));
  await page.keyboard.press('Enter');
  await page.getByRole('tree').waitFor();
  expect(await page.getByRole('button', { name: /F5/ }).evaluate(isInSight)).toBe(true);

  const problems = new Set<string>();
  const tabNames = async () =>
    (await page.getByRole('tab').allInnerTexts()).map((name) => name.replace(count, ''));
  const known = new Set(await tabNames());
  const look = async (name: string) => {
    const tab = page
      .getByRole('tab')
      .filter({ hasText: new RegExp(`^${name}(${count.source})?$`) });
    // Another page of the same panel may have taken its place.
    if (!(await tab.isVisible())) return;
    known.add(name);
    await tab.click();
    const found = [unreadableTexts, uselessControls].map((find) => page.evaluate(find));
    for (const problem of (await Promise.all(found)).flat()) problems.add(`${name}: ${problem}`);
    for (const inner of await tabNames()) {
      if (!known.has(inner)) await look(inner);
    }
  };
  for (const name of [...known]) await look(name);
  expect([...problems]).toEqual([]);
});

/** Of the files that are listed on a tab. It is there once the folder has been read. */
const count = / ?[(（]\d+[)）]/;

/** Whether a press on its middle reaches the element before anything is scrolled. */
function isInSight(element: Element): boolean {
  const { x, y, width, height } = element.getBoundingClientRect();
  return element.contains(document.elementFromPoint(x + width / 2, y + height / 2));
}

/** Texts smaller than 11 px, and texts that end early without a tooltip that tells the rest. */
function unreadableTexts(): readonly string[] {
  const design = '[data-canvas-frame], .screen-thumbnail';
  return [...document.querySelectorAll<HTMLElement>('body :not(svg, svg *)')]
    .filter((element) => element.innerText.trim() && !element.closest(design))
    .filter((element) => {
      const { fontSize, textOverflow } = getComputedStyle(element);
      const isCut = textOverflow === 'ellipsis' && element.scrollWidth > element.clientWidth;
      return parseFloat(fontSize) < 11 || (isCut && !element.closest('[title]:not([title=""])'));
    })
    .map((element) => `${element.className}: ${element.innerText}`);
}

/** What can't be pressed because something else lies on it, and fields too narrow for a word. */
function uselessControls(): readonly string[] {
  const isInView = (element: Element, x: number, y: number): boolean => {
    const { left, right, top, bottom } = element.getBoundingClientRect();
    const isCut = getComputedStyle(element).overflow !== 'visible';
    if (isCut && (x < left || x > right || y < top || y > bottom)) return false;
    return !element.parentElement || isInView(element.parentElement, x, y);
  };
  return [...document.querySelectorAll<HTMLElement>('button, input, textarea')]
    .filter((element) => {
      const { x, y, width, height } = element.getBoundingClientRect();
      const [middleX, middleY] = [x + width / 2, y + height / 2];
      if (!element.checkVisibility() || !isInView(element, middleX, middleY)) return false;
      const hit = document.elementFromPoint(middleX, middleY);
      // The edge between two panels lies on what scrolls out there.
      const isEdge = hit?.matches('[role=separator]');
      const isCovered = hit && !isEdge && !element.contains(hit) && !hit.contains(element);
      return isCovered || (element.matches('[type=text], textarea') && width < 40);
    })
    .map(({ className, title, innerText }) => `${className}: ${title || innerText}`);
}
