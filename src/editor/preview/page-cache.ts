/** What the page has loaded, by key. Who asks at the same time gets the same answer. */
export class PageCache<T> {
  private readonly fetch: (key: string) => Promise<T | undefined>;
  private readonly limit: number;
  /** Oldest first. */
  private readonly values = new Map<string, T>();
  private readonly requests = new Map<string, Promise<T | undefined>>();

  constructor(fetch: (key: string) => Promise<T | undefined>, limit = Infinity) {
    this.fetch = fetch;
    this.limit = limit;
  }

  get isLoading(): boolean {
    return this.requests.size > 0;
  }

  peek(key: string): T | undefined {
    return this.values.get(key);
  }

  /** Asks again each time, since files change. What can't be loaded is nothing. */
  load(key: string): Promise<T | undefined> {
    const running = this.requests.get(key);
    if (running) return running;
    const request = this.fetch(key)
      .catch(() => undefined)
      .then((value) => {
        this.requests.delete(key);
        this.keep(key, value);
        return value;
      });
    this.requests.set(key, request);
    return request;
  }

  /** What was loaded may be something else by now. */
  forgetAll(): void {
    this.values.clear();
  }

  private keep(key: string, value: T | undefined): void {
    this.values.delete(key);
    if (value === undefined) return;
    this.values.set(key, value);
    const [oldest] = this.values.keys();
    if (this.values.size > this.limit && oldest !== undefined) this.values.delete(oldest);
  }
}
