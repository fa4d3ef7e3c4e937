/** Makes one thing at a time and keeps those that were last asked for. */
export class PictureQueue<Picture> {
  private readonly limit: number;
  private readonly onFailed: (error: unknown) => void;
  /** The one that was asked for last stands at the end. */
  private readonly pictures = new Map<string, Promise<Picture | undefined>>();
  private last: Promise<unknown> = Promise.resolve();

  constructor(limit: number, onFailed: (error: unknown) => void) {
    this.limit = limit;
    this.onFailed = onFailed;
  }

  /** Nothing when it can't be made. The next one has its turn all the same. */
  get(key: string, make: () => Promise<Picture>): Promise<Picture | undefined> {
    const picture = this.pictures.get(key) ?? this.enqueue(make);
    this.pictures.delete(key);
    this.pictures.set(key, picture);
    const [oldest] = this.pictures.keys();
    if (this.pictures.size > this.limit && oldest !== undefined) this.pictures.delete(oldest);
    return picture;
  }

  private enqueue(make: () => Promise<Picture>): Promise<Picture | undefined> {
    const picture = this.last.then(make).catch((error: unknown) => {
      this.onFailed(error);
      return undefined;
    });
    this.last = picture;
    return picture;
  }
}
