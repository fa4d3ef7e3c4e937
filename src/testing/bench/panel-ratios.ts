import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { tFor } from '../../editor/i18n/texts.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { findBrowser } from '../../platform/shell/find-browser.ts';
import { openProjectFile } from '../open-project-file.ts';
import { startHost } from '../start-host.ts';
import { largeProject } from './large-project.ts';
import { median } from './ratio.ts';

/** A click on an element, or a text typed into it. */
interface Step {
  readonly selector: string;
  readonly text?: string;
}

/** The second step is measured. The first one makes it possible again. */
type Steps = readonly [Step, Step];

const t = tFor('en-US');
const button = (label: string): Step => ({ selector: `[aria-label="${label}"]` });
const row = (place: number): Step => ({ selector: `[role="treeitem"]:nth-child(${place})` });
const search = (text: string): Step => ({ ...button(t('widgetTree.search')), text });

export const expandingTheTree = () =>
  panelRatio([button(t('widgetTree.collapseAll')), button(t('widgetTree.expandAll'))]);
export const searchingTheTree = () => panelRatio([search(''), search('b')]);
export const selectingAWidget = () => panelRatio([row(2), row(3)]);

/** The time to the next painted frame with 2,000 widgets, against that with 20. */
async function panelRatio(steps: Steps): Promise<number> {
  const large = largeProject();
  const small = {
    ...large,
    screens: large.screens.map((screen) => ({
      ...screen,
      widgets: screen.widgets
        .slice(0, 2)
        .map((group) => ({ ...group, children: group.children.slice(0, 9) })),
    })),
  };
  return (await msToPaint(large, steps)) / (await msToPaint(small, steps));
}

async function msToPaint(project: ProjectDocument, steps: Steps): Promise<number> {
  const folder = mkdtempSync(join(tmpdir(), 'tarnwick-bench-'));
  const { address, host } = await startHost(join(folder, 'data'));
  const browser = await chromium.launch({ executablePath: findBrowser(process.env) });
  try {
    const page = await browser.newPage({ viewport: { width: 1280, height: 800 } });
    page.setDefaultTimeout(120_000);
    await openProjectFile(page, address, join(folder, 'demo'), project);
    await page.getByRole('button', { name: t('widgetTree.expandAll') }).click();
    return median(await page.evaluate(timesToPaint, steps));
  } finally {
    await browser.close();
    host.kill('SIGKILL');
    rmSync(folder, { recursive: true, force: true });
  }
}

/** Runs on the page. */
async function timesToPaint([reset, measured]: Steps): Promise<readonly number[]> {
  const find = ({ selector }: Step) => document.querySelector<HTMLInputElement>(selector);
  const run = ({ text }: Step, element: HTMLInputElement | null) => {
    if (text === undefined) return element?.click();
    element?.setRangeText(text, 0, element.value.length, 'end');
    element?.dispatchEvent(new InputEvent('input', { bubbles: true }));
  };
  // The frame is painted after its callbacks, and before any later task.
  const painted = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));

  const times: number[] = [];
  for (let round = -5; round < 15; round++) {
    run(reset, find(reset));
    await painted();
    await painted();
    const element = find(measured);
    const start = performance.now();
    run(measured, element);
    await painted();
    if (round >= 0) times.push(performance.now() - start);
  }
  return times;
}
