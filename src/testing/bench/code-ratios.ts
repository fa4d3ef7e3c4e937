import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium, type Page } from 'playwright-core';
import { tFor } from '../../editor/i18n/texts.ts';
import { diffLines, splitDiffLines } from '../../model/code/line-diff.ts';
import { findBrowser } from '../../platform/shell/find-browser.ts';
import { openProjectFile } from '../open-project-file.ts';
import { aProject } from '../records.ts';
import { startHost } from '../start-host.ts';
import { median, ratioOfMany } from './ratio.ts';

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
export async function typingCode(): Promise<number> {
  const text = codeLines(5000).join('\n');
  const folder = mkdtempSync(join(tmpdir(), 'tarnwick-bench-'));
  const { address, host } = await startHost(join(folder, 'data'));
  const browser = await chromium.launch({ executablePath: findBrowser(process.env) });
  try {
    const page = await browser.newPage({ viewport: { width: 1280, height: 800 } });
    const projectDir = join(folder, 'demo');
    mkdirSync(join(projectDir, 'custom'), { recursive: true });
    writeFileSync(join(projectDir, 'custom', 'a.c'), text);
    await openProjectFile(page, address, projectDir, aProject());
    const t = tFor('en-US');
    await page.getByRole('tab', { name: t('menu.codePreview') }).click();
    const field = page.getByRole('textbox', { name: t('codePreview.editArea') });
    const ours = await msToPaintedKey(page, field);

    const emptyPage = await browser.newPage({ viewport: { width: 1280, height: 800 } });
    await emptyPage.setContent(
      '<textarea wrap="off" style="width: 600px; height: 450px"></textarea>',
    );
    const bare = emptyPage.getByRole('textbox');
    await bare.evaluate((element: HTMLTextAreaElement, value) => (element.value = value), text);
    return ours / (await msToPaintedKey(emptyPage, bare));
  } finally {
    await browser.close();
    host.kill('SIGKILL');
    rmSync(folder, { recursive: true, force: true });
  }
}

async function msToPaintedKey(page: Page, field: ReturnType<Page['locator']>): Promise<number> {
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
