const beatMs = 1000;
const toleratedBeats = 5;

/** Notices when the scripts of a page stop running. */
export class PagePulse {
  readonly #onHanging: (hanging: boolean) => void;
  readonly #timer: NodeJS.Timeout;
  #unanswered = 0;

  constructor(ping: (id: number) => void, onHanging: (hanging: boolean) => void) {
    this.#onHanging = onHanging;
    // Beats are counted, not seconds: while the host itself is blocked, none is added.
    this.#timer = setInterval(() => {
      if (this.#unanswered === toleratedBeats) onHanging(true);
      this.#unanswered += 1;
      ping(this.#unanswered);
    }, beatMs);
  }

  answered(): void {
    const wasHanging = this.#unanswered > toleratedBeats;
    this.#unanswered = 0;
    if (wasHanging) this.#onHanging(false);
  }

  stop(): void {
    clearInterval(this.#timer);
  }
}
