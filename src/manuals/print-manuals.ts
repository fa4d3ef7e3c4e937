import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  renameSync,
  rmSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { type Browser, chromium } from 'playwright-core';
import type { UiLanguage } from '../bridge/app-operations.ts';
import { manualFile } from '../bridge/help-operations.ts';
import { uiLanguages } from '../editor/i18n/texts.ts';
import { readApplicationInfo } from '../platform/help/application-info.ts';
import { findBrowser } from '../platform/shell/find-browser.ts';
import { chapterId, manualPage, readChapters } from './manual-page.ts';
import { takePictures } from './take-pictures.ts';

const application = join(import.meta.dirname, '..', '..');

/**
 * Prints the user manuals into a folder, with pictures of the built application. Gives the names of
 * the pictures that could not be taken; the manuals do without them.
 */
export async function printManuals(
  folder = join(application, 'shipped', 'manual'),
  languages: readonly UiLanguage[] = uiLanguages,
): Promise<readonly string[]> {
  const executablePath = findBrowser(browserEnvironment);
  if (!executablePath) throw new Error('The manuals are printed by a browser, and there is none.');
  const workFolder = mkdtempSync(join(tmpdir(), 'tarnwick-manual-'));
  const browser = await chromium.launch({ executablePath });
  const print = async (language: UiLanguage, pictures: string) => {
    const pdf = await printManual(browser, language, pictures);
    const file = join(folder, manualFile(language));
    // Someone may be reading the former one.
    writeFileSync(`${file}.new`, pdf);
    renameSync(`${file}.new`, file);
    return file;
  };
  const failed: string[] = [];
  try {
    mkdirSync(folder, { recursive: true });
    // Who needs the manual at the first start needs it soon, and the pictures take a while.
    for (const language of languages) {
      if (existsSync(join(folder, manualFile(language)))) continue;
      // Older than its chapters: if this is as far as it gets, the next start prints it again.
      utimesSync(await print(language, workFolder), 0, 0);
    }
    for (const language of languages) {
      const pictures = join(workFolder, language);
      failed.push(...(await takePictures(browser, language, pictures)));
      await print(language, pictures);
    }
    return failed;
  } finally {
    await browser.close();
    rmSync(workFolder, { recursive: true, force: true });
  }
}

/** Who wants no window, as on a server, may have a browser all the same. */
const browserEnvironment =
  process.env.TARNWICK_BROWSER === 'none'
    ? { ...process.env, TARNWICK_BROWSER: undefined }
    : process.env;

async function printManual(
  browser: Browser,
  language: UiLanguage,
  pictures: string,
): Promise<Buffer> {
  const manual = {
    language,
    version: readApplicationInfo(application).version,
    chapters: readChapters(language),
    pictureAddress: (name: string) => {
      const path = join(pictures, `${name}.png`);
      return existsSync(path) ? pathToFileURL(path).href : undefined;
    },
  };
  const page = await browser.newPage();
  const print = async (html: string) => {
    const file = join(pictures, 'manual.html');
    writeFileSync(file, html);
    await page.goto(pathToFileURL(file).href);
    return page.pdf({ preferCSSPageSize: true, printBackground: true, outline: true });
  };
  // A browser can't put page numbers into the contents, but its first print tells them.
  const draft = await print(manualPage(manual));
  const pageNumbers = manual.chapters.map((_, index) => pageOf(draft, chapterId(index)));
  const pdf = await print(manualPage({ ...manual, pageNumbers }));
  await page.close();
  return pdf;
}

/** The page that a link within the manual leads to. */
function pageOf(pdf: Buffer, id: string): number | undefined {
  const text = pdf.toString('latin1');
  const target = new RegExp(`/${id}\\s*\\[\\s*(\\d+) 0 R`).exec(text)?.[1];
  const pages = [...text.matchAll(/(\d+) 0 obj\s*<<\s*\/Type \/Page\s/g)];
  const index = pages.findIndex(([, object]) => object === target);
  return index < 0 ? undefined : index + 1;
}
