/** A QR code that is being drawn. `x` and `y` count from the top left. */
export class QrMatrix {
  readonly size: number;
  private readonly modules: boolean[];
  /** Modules that hold no data, and that masks leave alone. */
  private readonly functionModules: boolean[];

  constructor(size: number) {
    this.size = size;
    this.modules = new Array<boolean>(size * size).fill(false);
    this.functionModules = new Array<boolean>(size * size).fill(false);
  }

  get(x: number, y: number): boolean {
    return this.modules[y * this.size + x] === true;
  }

  set(x: number, y: number, isDark: boolean): void {
    this.modules[y * this.size + x] = isDark;
  }

  setFunction(x: number, y: number, isDark: boolean): void {
    this.set(x, y, isDark);
    this.functionModules[y * this.size + x] = true;
  }

  isFunction(x: number, y: number): boolean {
    return this.functionModules[y * this.size + x] === true;
  }

  /** Top to bottom, each from left to right. */
  toBoolMatrix(): readonly (readonly boolean[])[] {
    return Array.from({ length: this.size }, (_, y) =>
      this.modules.slice(y * this.size, (y + 1) * this.size),
    );
  }
}
