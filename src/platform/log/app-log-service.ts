import { appendFile } from 'node:fs/promises';
import { arch, platform, version as systemVersion } from 'node:os';
import { join } from 'node:path';
import { nowMs } from '../../base/clock.ts';
import type { AboutInfo } from '../../bridge/help-operations.ts';
import {
  appendLine,
  clearCrashMarker,
  currentLogFile,
  ensureLogDir,
  hasCrashMarker,
  ignoreErrors,
  pruneOldLogs,
  writeCrashMarker,
} from './log-file-store.ts';
import { type AppLogEntry, logLine } from './log-line.ts';

const logRetentionDays = 14;

/** The host's record of what happened. No failure in here reaches the caller. */
export class AppLogService {
  readonly #userData: string;
  readonly #about: () => AboutInfo;
  #isInitialised = false;
  #hasBanner = false;
  #hadCrash = false;
  #lastWrite = Promise.resolve();

  constructor(userData: string, about: () => AboutInfo) {
    this.#userData = userData;
    this.#about = about;
  }

  /** Once a run, when it is certain that this is the only instance. */
  init(): void {
    this.openLogDir();
    this.writeStartupBanner();
  }

  /** All but the banner, which names the window: that one opens later. */
  openLogDir(): void {
    if (this.#isInitialised) return;
    this.#isInitialised = true;
    const dir = this.getLogDir();
    ignoreErrors(() => {
      ensureLogDir(dir);
      pruneOldLogs(dir, logRetentionDays);
      this.#hadCrash = hasCrashMarker(dir);
      writeCrashMarker(dir);
    });
  }

  getLogDir(): string {
    return join(this.#userData, 'logs');
  }

  hadCrashOnLastRun(): boolean {
    return this.#hadCrash;
  }

  /** Entries reach the file in the order of the calls. */
  write(entry: AppLogEntry): void {
    this.writeStartupBanner();
    const line = logLine(entry);
    this.#lastWrite = this.#lastWrite
      .then(() => appendFile(this.#currentFile(), `${line}\n`))
      .catch(() => {});
  }

  /** For a process that may end at once. Passes entries that still wait. */
  writeSync(entry: AppLogEntry): void {
    this.writeStartupBanner();
    ignoreErrors(() => appendLine(this.#currentFile(), logLine(entry)));
  }

  /** The first line of a run. An entry that comes earlier brings it along. */
  writeStartupBanner(): void {
    if (!this.#isInitialised || this.#hasBanner) return;
    this.#hasBanner = true;
    const message = startupBanner(this.#about(), this.#userData, this.#hadCrash);
    this.writeSync({ level: 'info', source: 'app', proc: 'main', message });
  }

  /** The last step of an orderly end: waits for the last entries, too. */
  async clearCrashMarkerOnGracefulExit(): Promise<void> {
    await this.#lastWrite;
    clearCrashMarker(this.getLogDir());
  }

  #currentFile(): string {
    return currentLogFile(this.getLogDir(), new Date(nowMs()));
  }
}

/** The first line of a run: what a reader of the log asks first. */
function startupBanner(about: AboutInfo, userData: string, hadCrash: boolean): string {
  return [
    `Tarnwick ${about.version} startup`,
    componentVersions(about),
    `Platform ${platform()} ${arch()} (${systemVersion()})`,
    `userData: ${userData}`,
    hadCrash
      ? 'Previous run did not clear crash-marker (possible abnormal exit)'
      : 'Previous run exited normally',
  ].join(' | ');
}

function componentVersions({ shellVersion, browserVersion, runtimeVersion }: AboutInfo): string {
  const components = { Shell: shellVersion, Browser: browserVersion, Node: runtimeVersion };
  return Object.entries(components)
    .map(([name, version]) => `${name} ${version ?? 'unknown'}`)
    .join(' / ');
}
