/** A drive of the product that holds images or fonts: letter, ":/", root folder, path. */
export interface StorageMedium {
  readonly id: string;
  readonly name: string;
  /** One of A-Z, a-z, 0-9; unique. */
  readonly letter: string;
  readonly rootDir: string;
}
