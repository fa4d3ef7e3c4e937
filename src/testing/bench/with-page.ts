import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium, type Page } from 'playwright-core';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { findBrowser } from '../../platform/shell/find-browser.ts';
import { openProjectFile } from '../open-project-file.ts';
import { startHost } from '../start-host.ts';
import { inTime } from './in-time.ts';

export interface OpenPage {
  readonly page: Page;
  /** Where the project will lie. */
  readonly projectDir: string;
  readonly open: (project: ProjectDocument) => Promise<void>;
}

/** As large as the application's window is at first. */
export const smallViewport = { width: 1280, height: 800 };

/** Runs the application with a page and a folder of its own, as long as the work takes. */
export async function withPage<T>(
  work: (opened: OpenPage) => Promise<T>,
  viewport = { width: 1600, height: 900 },
): Promise<T> {
  const folder = mkdtempSync(join(tmpdir(), 'tarnwick-bench-'));
  const projectDir = join(folder, 'demo');
  const { address, host } = await startHost(join(folder, 'data'));
  const browser = await chromium.launch({ executablePath: findBrowser(process.env) });
  try {
    const page = await browser.newPage({ viewport });
    page.setDefaultTimeout(120_000);
    const open = (project: ProjectDocument) => openProjectFile(page, address, projectDir, project);
    return await inTime(600_000, work({ page, projectDir, open }));
  } finally {
    await browser.close();
    host.kill('SIGKILL');
    rmSync(folder, { recursive: true, force: true });
  }
}
