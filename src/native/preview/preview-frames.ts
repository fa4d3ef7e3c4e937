import type { PreviewFrame, PreviewLayout } from '../../bridge/preview-operations.ts';
import type { PreviewWorkerClient } from './preview-worker-client.ts';

const frameWaitMs = 500;

/** Lets the library draw, and hands its frames on. */
export class PreviewFrames {
  readonly #client: Pick<PreviewWorkerClient, 'isRunning' | 'send'>;
  #layout: PreviewLayout = { width: 0, height: 0, marginLeft: 0, marginTop: 0 };
  /** The number of the frame that the page has. */
  #lastSeq = -1;
  /** The number of the newest frame. */
  #drawnSeq = -1;
  #isHeld = false;
  readonly #wakers: (() => void)[] = [];

  constructor(client: Pick<PreviewWorkerClient, 'isRunning' | 'send'>) {
    this.#client = client;
  }

  /** Waits a while for something to be drawn: the page need not ask all the time. */
  async next(): Promise<PreviewFrame> {
    const isDue = this.#isDue() || (this.#client.isRunning() && (await this.#isDrawn()));
    const stale = { ...this.#layout, seq: this.#lastSeq, stale: true } as const;
    if (!isDue || this.#isHeld || !this.#client.isRunning()) return stale;
    const payload = { sinceSeq: this.#lastSeq };
    const reply = await this.#client.send({ type: 'GET_FRAME', payload });
    // Meanwhile another library may have come, whose frames are counted anew.
    if (!reply.success || this.#isHeld) return stale;
    const frame = reply.data as PreviewFrame;
    const { seq, width, height, marginLeft, marginTop } = frame;
    this.#lastSeq = seq;
    this.#layout = { width, height, marginLeft, marginTop };
    return frame;
  }

  /** Gives none until the next library is ready to be seen. */
  hold(): void {
    this.#isHeld = true;
  }

  release(): void {
    this.#isHeld = false;
    this.#wake();
  }

  /** The next frame comes from another library, or never. */
  reset(): void {
    this.#lastSeq = -1;
    this.#drawnSeq = -1;
    this.#wake();
  }

  async advance(elapsedMs: number): Promise<void> {
    const reply = await this.#client.send({ type: 'TICK', payload: { elapsedMs } });
    if (!reply.success) return;
    this.#drawnSeq = (reply.data as { readonly seq: number }).seq;
    if (this.#isDue()) this.#wake();
  }

  /** Whoever waits for a frame asks right behind: the worker answers one after the other. */
  drawNow(): Promise<void> {
    const isDrawn = this.advance(0);
    if (!this.#isHeld) this.#wake();
    return isDrawn;
  }

  #isDue(): boolean {
    return !this.#isHeld && this.#drawnSeq !== this.#lastSeq;
  }

  #isDrawn(): Promise<boolean> {
    return new Promise((resolve) => {
      const timer = setTimeout(resolve, frameWaitMs, false);
      this.#wakers.push(() => {
        clearTimeout(timer);
        resolve(true);
      });
    });
  }

  #wake(): void {
    for (const wake of this.#wakers.splice(0)) wake();
  }
}
