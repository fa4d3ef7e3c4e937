import type { Locator } from 'playwright-core';
import { tFor } from '../../editor/i18n/texts.ts';
import { diffLines, splitDiffLines } from '../../model/code/line-diff.ts';
import { aProject } from '../records.ts';
import { writeFiles } from '../write-files.ts';
import { median, ratioOfMany } from './ratio.ts';
import { type OpenPage, smallViewport, withPage } from './with-page.ts';

const codeLines = (count: number): readonly string[] =>
  Array.from(
    { length: count },
    (_, index) => `    lv_obj_set_pos(scr->widget_${index}, ${index % 100}, ${index % 7});`,
  );

/** Two files of 8,000 lines, of which 700 are different. */
export function comparingFiles(): Promise<number> {
  const before = codeLines(8000);
  const after = before.map((line, index) =>
    index % 11 === 0 && index < 7700 ? line.replace('pos', 'size') : line,
  );
  const [oldText, newText] = [before.join('\n'), after.join('\n')];
  return ratioOfMany(
    () => diffLines(oldText, newText),
    () => [splitDiffLines(oldText), splitDiffLines(newText)],
  );
}

/** From a key press to the next painted frame, against a text field that has no colours. */
export function typingCode(): Promise<number> {
  const text = codeLines(5000).join('\n');
  const measure = async ({ page, projectDir, open }: OpenPage) => {
    await page.setContent('<textarea wrap="off" style="width: 600px; height: 450px"></textarea>');
    const bareField = page.getByRole('textbox');
    await bareField.fill(text);
    const bareMs = await msToPaintedKey(bareField);

    writeFiles(projectDir, { 'custom/a.c': text });
    await open(aProject());
    const t = tFor('en-US');
    await page.getByRole('tab', { name: t('menu.codePreview') }).click();
    const codeField = page.getByRole('textbox', { name: t('codePreview.editArea') });
    return (await msToPaintedKey(codeField)) / bareMs;
  };
  return withPage(measure, smallViewport);
}

async function msToPaintedKey(field: Locator): Promise<number> {
  const page = field.page();
  await field.focus();
  await field.evaluate((element: HTMLTextAreaElement) => element.setSelectionRange(500, 500));
  await page.evaluate(recordPaintedKeys);
  for (let press = 0; press < 40; press++) {
    await page.keyboard.press('x');
    await page.waitForTimeout(60);
  }
  const times = await page.evaluate(() => (window as unknown as { times: number[] }).times);
  return median(times.slice(10));
}

/** Runs on the page. */
function recordPaintedKeys(): void {
  const times: number[] = [];
  Object.assign(window, { times });
  addEventListener(
    'keydown',
    () => {
      const start = performance.now();
      // The frame is painted after its callbacks, and before any later task.
      requestAnimationFrame(() => setTimeout(() => times.push(performance.now() - start)));
    },
    { capture: true },
  );
}
