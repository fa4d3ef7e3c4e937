/*
 * Measures how long the editor's panels take from an input to the next painted frame, with much
 * data against little. Each figure is a pair of steps, one to restore the start and one to time,
 * which travels to the page together with the function that runs it. The large and the small
 * project are opened one after the other, never at once, and the medians are divided.
 */
import type { Page } from 'playwright-core';
import { tFor } from '../../editor/i18n/texts.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { aProject } from '../records.ts';
import { largeProject } from './large-project.ts';
import { median } from './ratio.ts';
import { type OpenPage, smallViewport, withPage } from './with-page.ts';

/** A click on an element, or a text typed into it. */
interface Step {
  readonly selector: string;
  /**
   * Left out, the step is a click. An empty text is still a text and clears the field.
   */
  readonly text?: string;
}

/** The second step is measured. The first one makes it possible again. */
type Steps = readonly [Step, Step];

/**
 * The selectors are built from these texts, so the page has to show the same language.
 */
const t = tFor('en-US');
const button = (label: string): Step => ({ selector: `[aria-label="${label}"]` });
/**
 * Places count from 1, as nth-child does.
 */
const row = (place: number): Step => ({ selector: `[role="treeitem"]:nth-child(${place})` });
const search = (text: string): Step => ({ ...button(t('widgetTree.search')), text });

export const expandingTheTree = () =>
  treeRatio([button(t('widgetTree.collapseAll')), button(t('widgetTree.expandAll'))]);
export const searchingTheTree = () => treeRatio([search(''), search('b')]);
/**
 * Going back to row 2 first makes each measured click on row 3 a change of the selection.
 */
export const selectingAWidget = () => treeRatio([row(2), row(3)]);

/** The time to the next painted frame with 2,000 widgets, against that with 20. */
async function treeRatio(steps: Steps): Promise<number> {
  // Two containers with nine children each leave 2 + 18 = 20 widgets.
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
  // Opens the containers before the first round, so that searching and selecting start with the
  // children's rows unfolded too.
  const expandAll = (page: Page) =>
    page.getByRole('button', { name: t('widgetTree.expandAll') }).click();
  return (await msToPaint(large, expandAll, steps)) / (await msToPaint(small, expandAll, steps));
}

/** Searching 1,000 translation keys in 5 languages, against 10 keys. */
export async function searchingTranslations(): Promise<number> {
  const field = button(t('i18nPanel.searchPlaceholder'));
  const steps: Steps = [
    { ...field, text: '' },
    { ...field, text: 'e' },
  ];
  const showTexts = (page: Page) => page.getByRole('tab', { name: t('i18nPanel.title') }).click();
  const many = await msToPaint(translatedProject(1000), showTexts, steps);
  return many / (await msToPaint(translatedProject(10), showTexts, steps));
}

/**
 * Each key has a text in all five languages, and each text contains an "e" from the word "Text",
 * so the measured search for "e" can match every entry.
 */
function translatedProject(keyCount: number): ProjectDocument {
  const languages = ['en', 'de', 'fr', 'it', 'zh'].map((code) => ({ code, displayName: code }));
  const entries = Array.from({ length: keyCount }, (_, index) => ({
    key: `message_${index}`,
    values: Object.fromEntries(languages.map(({ code }) => [code, `Text ${index} in ${code}`])),
  }));
  const i18n = { languages, fallbackLanguage: 'en', entries };
  return aProject({ i18n, settings: { useMultiLanguage: true } });
}

function msToPaint(
  project: ProjectDocument,
  prepare: (page: Page) => Promise<void>,
  steps: Steps,
): Promise<number> {
  // The steps go along as an argument because the function is sent to the page as source and can't
  // reach this module's variables there.
  const measure = async ({ page, open }: OpenPage) => {
    await open(project);
    await prepare(page);
    return median(await page.evaluate(timesToPaint, steps));
  };
  return withPage(measure, smallViewport);
}

/** Runs on the page. */
async function timesToPaint([reset, measured]: Steps): Promise<readonly number[]> {
  const find = ({ selector }: Step) => document.querySelector<HTMLInputElement>(selector);
  const run = ({ text }: Step, element: HTMLInputElement | null) => {
    if (text === undefined) return element?.click();
    // Replaces the whole value. Setting it from code fires no event, so the next line sends the
    // one that typing would cause.
    element?.setRangeText(text, 0, element.value.length, 'end');
    element?.dispatchEvent(new InputEvent('input', { bubbles: true }));
  };
  // The frame is painted after its callbacks, and before any later task.
  const painted = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));

  const times: number[] = [];
  // Rounds -5 to -1 only warm up. Fifteen times are kept, and the median is the eighth of them in
  // order.
  for (let round = -5; round < 15; round++) {
    run(reset, find(reset));
    // Waits for two frames, so that work which the reset puts off to the next frame doesn't fall
    // into the measured time.
    await painted();
    await painted();
    // Looked up anew after the reset, which may have replaced the element, and before the clock
    // starts, so the search for it isn't counted.
    const element = find(measured);
    const start = performance.now();
    run(measured, element);
    await painted();
    if (round >= 0) times.push(performance.now() - start);
  }
  return times;
}
