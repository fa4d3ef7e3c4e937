import { errorText } from '../../base/error-text.ts';
import type { HostResult } from '../../bridge/host-result.ts';
import type { LogMessage } from '../../bridge/log-operations.ts';
import type { PreviewStatus, PreviewSyncRequest } from '../../bridge/preview-operations.ts';
import type { LivePreview } from '../../codegen/core/preview/live-preview.ts';
import { isEmptyOps, type PreviewOps } from '../../codegen/core/preview/preview-ops.ts';
import { resolveLvglVersion } from '../../model/lvgl/versions.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { BuiltPreview, PreviewBuild } from './preview-dll-builder.ts';
import { PreviewTimeout } from './preview-worker-client.ts';
import { type PreviewClient, RunningPreview } from './running-preview.ts';

const previewDebounceMs = 150;
const previewRebuildDelayMs = 600;

export interface PreviewServiceContext {
  readonly client: PreviewClient;
  readonly builder: {
    build(build: PreviewBuild): Promise<BuiltPreview>;
    cancel(): void;
    beginAnew(): void;
  };
  /** The preview of the LVGL that the project names. */
  profileOf(lvglVersion: string | undefined): LivePreview;
  /** Writes the project's code into the preview folder. */
  generate(request: PreviewSyncRequest): Promise<HostResult>;
  onStatus(status: PreviewStatus): void;
  log(message: LogMessage): void;
}

type SyncAnswer = HostResult<{ seq?: number }>;

const refusal = (error: string): SyncAnswer => ({ success: false, error });

/**
 * Keeps a library that draws the project with LVGL itself. Most edits the running library takes at
 * once; a new one is built behind it, and for everything else.
 */
export class PreviewService {
  readonly running: RunningPreview;
  readonly #context: PreviewServiceContext;
  /** The newest request that nobody has carried out yet. */
  #pending?: PreviewSyncRequest;
  #callers: ((answer: SyncAnswer) => void)[] = [];
  #runTimer?: NodeJS.Timeout;
  #rebuildTimer?: NodeJS.Timeout;
  /** What the running library took, and nobody has built yet. */
  #unbuilt?: PreviewSyncRequest;
  #isFullSyncDue = false;
  #isApplying = false;
  #isBuilding = false;
  #isSimulationLocked = false;
  /** The page was told that the picture lacks something. */
  #isBehind = false;
  /** The running library is older than the project. */
  #hasBuildFailed = false;
  /** Changes when the preview is stopped: what was begun before has no effect any more. */
  #session = {};
  /** Found when the request came, and used when it is carried out. */
  #plan?: Plan;
  /** What the running library has taken while the next one is built. */
  #appliedSince?: PreviewSyncRequest;

  constructor(context: PreviewServiceContext) {
    this.#context = context;
    this.running = new RunningPreview(context.client, ({ message }) => this.#giveUp(message));
  }

  /** The newest request wins. */
  sync(request: PreviewSyncRequest): Promise<SyncAnswer> {
    this.#pending = request;
    this.#answer(refusal('superseded by a newer preview request'));
    // It runs as soon as the simulator has ended.
    if (this.#isSimulationLocked) return Promise.resolve(refusal('simulation in progress'));
    return new Promise((resolve) => {
      this.#callers.push(resolve);
      this.#schedule(this.#debounceFor(request));
    });
  }

  stop(): void {
    this.#session = {};
    clearTimeout(this.#runTimer);
    this.#forgetRebuild();
    this.#isFullSyncDue = false;
    this.#isBehind = false;
    this.#pending = undefined;
    this.#answer(refusal('preview stopped'));
    this.#context.builder.cancel();
    this.running.end();
  }

  /** Call it before the build cache is deleted. */
  beginBuildAnew(): void {
    this.#context.builder.beginAnew();
  }

  /** The library keeps its last frame while the simulator runs. */
  setSimulationLocked(isLocked: boolean): void {
    if (isLocked === this.#isSimulationLocked) return;
    this.#isSimulationLocked = isLocked;
    if (isLocked) {
      clearTimeout(this.#runTimer);
      clearTimeout(this.#rebuildTimer);
      this.running.endTicking();
      return;
    }
    if (this.running.shown) this.running.startTicking();
    if (this.#pending) this.#schedule(0);
    if (this.#unbuilt) this.#scheduleRebuild(this.#unbuilt);
  }

  /** The worker has ended by itself. */
  handleExit(): void {
    this.#giveUp('preview worker exited');
  }

  #answer(answer: SyncAnswer): void {
    const callers = this.#callers;
    this.#callers = [];
    for (const resolve of callers) resolve(answer);
  }

  #schedule(delayMs: number): void {
    clearTimeout(this.#runTimer);
    if (this.#isSimulationLocked) return;
    this.#runTimer = setTimeout(async () => {
      // The next run begins when this one ends.
      if (this.#isApplying) return;
      const request = this.#pending;
      const answer = await this.#run().catch((error) => refusal(errorText(error)));
      // Whoever waits now has asked for something newer.
      if (!this.#pending || this.#pending === request) this.#answer(answer);
    }, delayMs);
  }

  #debounceFor(request: PreviewSyncRequest): number {
    const { shown } = this.running;
    if (!shown || !this.running.isRunning()) return previewDebounceMs;
    if (request.language !== shown.language) return 0;
    return this.#planFor(request) ? 0 : previewDebounceMs;
  }

  /** None when only a build shows the request. */
  #planFor(request: PreviewSyncRequest): PreviewOps | undefined {
    const { shown } = this.running;
    if (!shown) return undefined;
    if (this.#plan?.from !== shown || this.#plan.to !== request) {
      this.#plan = { from: shown, to: request, ops: this.#diff(shown, request) };
    }
    return this.#plan.ops;
  }

  #diff(from: PreviewSyncRequest, to: PreviewSyncRequest): PreviewOps | undefined {
    const { lvglVersion } = to.project;
    const isSameLvgl =
      resolveLvglVersion(from.project.lvglVersion).id === resolveLvglVersion(lvglVersion).id;
    // A copy of the project has code of its own.
    const hasSameFiles = from.projectDir === to.projectDir && from.filesVersion === to.filesVersion;
    if (!isSameLvgl || !hasSameFiles || from.language !== to.language) return undefined;
    const profile = this.#context.profileOf(lvglVersion);
    const ops = profile.diffRuntimeApplicable(from.project, to.project);
    return ops && hasGlyphsFor(from.project, ops) ? ops : undefined;
  }

  async #run(): Promise<SyncAnswer> {
    const request = this.#pending;
    if (!request) return refusal('no pending preview request');
    const isShown = request === this.running.shown || (await this.#updateRunningLibrary(request));
    const isBehind = !isShown || this.running.hasBareWidgets;
    if (isShown && !this.#isFullSyncDue) {
      // Taking back what needed a build needs none.
      if (this.#isBehind !== isBehind) this.#tellBuilding(isBehind);
      return { success: true };
    }
    if (!isShown && this.#pending !== request) {
      return refusal('superseded by a newer preview request');
    }
    if (!this.#isBuilding || !isShown) this.#tellBuilding(isBehind);
    // It runs as soon as that build has ended.
    if (this.#isBuilding) return refusal('preview build already running');
    return this.#rebuild(request);
  }

  #tellBuilding(isBehind: boolean): void {
    this.#isBehind = isBehind;
    this.#context.onStatus({ status: 'building', isBehind });
  }

  /** Answers whether the library could take all that has changed. */
  async #updateRunningLibrary(request: PreviewSyncRequest): Promise<boolean> {
    const ops = this.running.canTakeEdits() && this.#planFor(request);
    if (!ops) return false;
    this.#isApplying = true;
    const session = this.#session;
    // A worker that can't answer any more is dealt with elsewhere.
    const isShown = await this.running.bringTo(request, ops).catch(() => false);
    this.#isApplying = false;
    if (this.#pending && this.#pending !== request) this.#schedule(0);
    if (session !== this.#session) return true;
    if (isShown) {
      if (this.#pending === request) this.#pending = undefined;
      if (this.#isBuilding) this.#appliedSince = request;
      if (!isEmptyOps(ops) || this.#hasBuildFailed) this.#scheduleRebuild(request);
    }
    return isShown;
  }

  #scheduleRebuild(request: PreviewSyncRequest): void {
    clearTimeout(this.#rebuildTimer);
    this.#unbuilt = request;
    this.#rebuildTimer = setTimeout(() => {
      if (this.#isBuilding) return this.#scheduleRebuild(request);
      this.#isFullSyncDue = true;
      this.#pending ??= request;
      this.#schedule(0);
    }, previewRebuildDelayMs);
  }

  #forgetRebuild(): void {
    clearTimeout(this.#rebuildTimer);
    this.#unbuilt = undefined;
  }

  async #rebuild(request: PreviewSyncRequest): Promise<SyncAnswer> {
    const session = this.#session;
    const checkSession = () => {
      if (session !== this.#session) throw new Error('preview stopped');
    };
    this.#isBuilding = true;
    // What comes from now on needs a build of its own.
    this.#isFullSyncDue = false;
    this.#appliedSince = undefined;
    this.#forgetRebuild();
    try {
      const generation = await this.#context.generate(request);
      checkSession();
      if (!generation.success) throw new Error(generation.error || 'preview codegen failed');
      const { projectDir, project } = request;
      const { lvglVersion } = project;
      const { cmakeLists } = this.#context.profileOf(lvglVersion);
      const build = { projectDir, lvglVersion, cmakeLists };
      const { dllPath, seq } = await this.#context.builder.build(build);
      checkSession();
      await this.running.replaceBy(dllPath, request, () => this.#catchUp(request));
      checkSession();
      if (!this.#isSimulationLocked) this.running.startTicking();
      this.#hasBuildFailed = false;
      this.#isBehind = false;
      this.#context.onStatus({ status: 'ready' });
      if (this.running.hasBareWidgets) this.#tellBuilding(true);
      return { success: true, seq };
    } catch (error) {
      if (session !== this.#session) {
        // It may just have been loaded.
        this.running.end();
        return refusal('preview stopped');
      }
      if (error instanceof PreviewTimeout) this.running.end();
      const text = errorText(error);
      this.#tellFailure(text);
      return refusal(text);
    } finally {
      this.#isBuilding = false;
      if (this.#pending === request) this.#pending = undefined;
      if (this.#pending) this.#schedule(0);
    }
  }

  /** The new library gets what the user has done since, before anybody sees it. */
  async #catchUp(request: PreviewSyncRequest): Promise<void> {
    const newer = [this.#pending, this.#appliedSince].filter((later) => later !== request);
    for (const later of newer) {
      const ops = later && this.#diff(request, later);
      if (!later || !ops || !(await this.running.bringTo(later, ops))) continue;
      if (this.#pending === later) this.#pending = undefined;
      if (!isEmptyOps(ops)) this.#scheduleRebuild(later);
      return;
    }
    // What the last library had taken would be lost.
    this.#pending ??= this.#appliedSince;
  }

  #giveUp(error: string): void {
    this.#forgetRebuild();
    this.running.end();
    this.#tellFailure(error);
  }

  #tellFailure(error: string): void {
    this.#hasBuildFailed = true;
    this.#isBehind = false;
    const cause = causeOf(error);
    this.#context.onStatus({ status: 'error', error, cause });
    this.#context.log({ message: `[preview] ${error}` });
    if (cause) this.#context.log({ messageKey: `canvas.previewStatus.${cause}` });
  }
}

interface Plan {
  readonly from: PreviewSyncRequest;
  readonly to: PreviewSyncRequest;
  readonly ops: PreviewOps | undefined;
}

/** The fonts were made for the texts of that time. What they lack would show as question marks. */
function hasGlyphsFor(project: ProjectDocument, { props }: PreviewOps): boolean {
  const special = props.flatMap(({ value }) => value.match(/[^\n -~]/gu) ?? []);
  if (special.length === 0) return true;
  const known = JSON.stringify(project);
  return special.every((character) => known.includes(character));
}

/** Only the project's own code can do this to the worker. */
function causeOf(error: string): Extract<PreviewStatus, { status: 'error' }>['cause'] {
  if (error === 'preview worker exited') return 'crash';
  return error.startsWith('preview worker request timed out') ? 'loop' : undefined;
}
