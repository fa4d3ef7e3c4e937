/** Stops a generation whose code would not be what the design asks for. */
export function notBuilt(what: string): never {
  throw new Error(`code for ${what} can't be generated yet`);
}
