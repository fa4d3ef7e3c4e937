import type { HostBridge } from '../server/host-bridge.ts';

/** Project files that the user opens outside the editor, on their way to the page. */
export class LaunchFiles {
  readonly #bridge: HostBridge;
  #waiting: string | undefined;
  #hasPageAsked = false;

  constructor(bridge: HostBridge, first: string | undefined) {
    this.#bridge = bridge;
    this.#waiting = first;
    bridge.onPageGone(() => {
      this.#hasPageAsked = false;
    });
  }

  /** For the page once it is ready. From then on it gets files as they come. */
  take(): string | null {
    const path = this.#waiting ?? null;
    this.#waiting = undefined;
    this.#hasPageAsked = true;
    return path;
  }

  open(path: string): void {
    if (this.#hasPageAsked) this.#bridge.emit('onOpenFile', path);
    else this.#waiting = path;
  }
}
