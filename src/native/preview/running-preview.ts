import type {
  PreviewFrame,
  PreviewRect,
  PreviewStyle,
  PreviewSyncRequest,
} from '../../bridge/preview-operations.ts';
import type { PreviewOps } from '../../codegen/core/preview/preview-ops.ts';
import { PreviewFrames } from './preview-frames.ts';
import {
  growMarginsForRect,
  isSameMargins,
  noMargins,
  previewMarginsFor,
} from './preview-margins.ts';
import type { PreviewMargins, PreviewRequest } from './preview-requests.ts';
import { PreviewTimeout, type PreviewWorkerClient } from './preview-worker-client.ts';

const previewTickMs = 33;
/** Longer than the transitions of LVGL's themes. */
const settleMs = 300;

export type PreviewClient = Pick<PreviewWorkerClient, 'isRunning' | 'swap' | 'send' | 'stop'>;

/** The library that draws the project now. It takes edits until the next one replaces it. */
export class RunningPreview {
  readonly #client: PreviewClient;
  readonly #frames: PreviewFrames;
  readonly #onTimeout: (error: PreviewTimeout) => void;
  #shown?: PreviewSyncRequest;
  #shownScreenId?: string;
  #margin = noMargins;
  #hasBareWidgets = false;
  #isSwapping = false;
  #ticking?: NodeJS.Timeout;
  #isTicking = false;

  constructor(client: PreviewClient, onTimeout: (error: PreviewTimeout) => void) {
    this.#client = client;
    this.#frames = new PreviewFrames(client);
    this.#onTimeout = onTimeout;
  }

  /** The request whose project it draws. */
  get shown(): PreviewSyncRequest | undefined {
    return this.#shown;
  }

  /** It can add widgets, but not what is in them, such as the data of a chart. */
  get hasBareWidgets(): boolean {
    return this.#hasBareWidgets;
  }

  isRunning(): boolean {
    return this.#client.isRunning();
  }

  canTakeEdits(): boolean {
    return this.isRunning() && !this.#isSwapping;
  }

  /** Nobody sees the new library before it is ready: it can still be given newer edits. */
  async replaceBy(
    dllPath: string,
    request: PreviewSyncRequest,
    getReady: () => Promise<void>,
  ): Promise<void> {
    const { width, height } = request.project.display;
    const margin = previewMarginsFor(request.project);
    this.#isSwapping = true;
    this.#frames.hold();
    try {
      await this.#client.swap({ dllPath, width, height, margin });
      this.#margin = margin;
      this.#shownScreenId = undefined;
      this.#shown = request;
      this.#hasBareWidgets = false;
      this.#frames.reset();
      await this.#show(request.screenId);
      await getReady();
      // Until it has drawn, its frame is black. LVGL fades to what is checked or disabled from the
      // start, which would blink with each build.
      for (const ms of [0, settleMs, previewTickMs]) await this.#frames.advance(ms);
    } finally {
      this.#isSwapping = false;
      this.#frames.release();
    }
  }

  /** Stops at the first step that fails, and answers whether all were taken. */
  async bringTo(request: PreviewSyncRequest, ops: PreviewOps): Promise<boolean> {
    if (!(await this.#show(request.screenId))) return false;
    if (!(await this.#setMargin(previewMarginsFor(request.project)))) return false;
    for (const step of stepsOf(ops)) if (!(await this.#apply(step))) return false;
    this.#shown = request;
    this.#hasBareWidgets ||= ops.creates.length > 0;
    // The next tick may be far.
    await this.#frames.drawNow();
    return true;
  }

  /** Lets time pass in it: animations run, and timers are called. */
  startTicking(): void {
    this.endTicking();
    this.#ticking = setInterval(() => this.#tick(), previewTickMs);
  }

  endTicking(): void {
    clearInterval(this.#ticking);
  }

  end(): void {
    this.endTicking();
    this.#client.stop();
    this.#shown = undefined;
    this.#shownScreenId = undefined;
    this.#frames.reset();
  }

  getFrame(): Promise<PreviewFrame> {
    return this.#frames.next();
  }

  async getRects(widgetIds: readonly string[]): Promise<readonly PreviewRect[]> {
    if (!this.isRunning()) return [];
    const reply = await this.#client.send({ type: 'GET_RECTS', payload: { widgetIds } });
    return reply.success ? (reply.data as { rects: readonly PreviewRect[] }).rects : [];
  }

  async setGeometry(rect: PreviewRect): Promise<boolean> {
    const { width: w, height: h } = this.#shown?.project.display ?? { width: 0, height: 0 };
    if (!this.isRunning()) return false;
    await this.#setMargin(growMarginsForRect(this.#margin, { w, h }, rect));
    const [isApplied] = await Promise.all([
      this.#apply({ type: 'SET_GEOMETRY', payload: rect }),
      this.#frames.drawNow(),
    ]);
    return isApplied;
  }

  setStyle(style: PreviewStyle): Promise<boolean> {
    return this.#apply({ type: 'SET_STYLE', payload: style });
  }

  loadScreen(screenId: string): Promise<boolean> {
    return this.#apply({ type: 'LOAD_SCREEN', payload: { screenId } });
  }

  async #show(screenId: string | undefined): Promise<boolean> {
    if (!screenId || screenId === this.#shownScreenId) return true;
    if (!(await this.loadScreen(screenId))) return false;
    this.#shownScreenId = screenId;
    return true;
  }

  async #setMargin(margin: PreviewMargins): Promise<boolean> {
    if (isSameMargins(margin, this.#margin)) return true;
    if (!(await this.#apply({ type: 'SET_MARGIN', payload: { margin } }))) return false;
    this.#margin = margin;
    return true;
  }

  async #apply(request: PreviewRequest): Promise<boolean> {
    if (!this.isRunning()) return false;
    return (await this.#client.send(request)).success;
  }

  async #tick(): Promise<void> {
    if (this.#isTicking || !this.isRunning()) return;
    this.#isTicking = true;
    try {
      await this.#frames.advance(previewTickMs);
    } catch (error) {
      if (error instanceof PreviewTimeout) this.#onTimeout(error);
    } finally {
      this.#isTicking = false;
    }
  }
}

const stepsOf = (ops: PreviewOps): readonly PreviewRequest[] => [
  ...ops.deletes.map((widgetId) => ({ type: 'DELETE_WIDGET', payload: { widgetId } }) as const),
  ...ops.creates.map((payload) => ({ type: 'CREATE_WIDGET', payload }) as const),
  ...ops.geometry.map((payload) => ({ type: 'SET_GEOMETRY', payload }) as const),
  ...ops.styles.map((payload) => ({ type: 'SET_STYLE', payload }) as const),
  ...ops.props.map((payload) => ({ type: 'SET_PROP', payload }) as const),
];
