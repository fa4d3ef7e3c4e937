// What Windows takes for the name of a file or folder. Node gets around some of these rules, but
// neither the compiler nor the Explorer then find the file again.

const unusable = /[<>:"/\\|?*\p{Cc}]|[. ]$/u;
const device = /^(con|prn|aux|nul|com\d|lpt\d)(\.|$)/i;

/** Whether a name stands for a device, such as "con.txt": every folder of Windows has these. */
export const isDeviceName = (name: string): boolean => device.test(name);

export const isWindowsName = (name: string): boolean =>
  name !== '' && !unusable.test(name) && !isDeviceName(name);

/** Throws, on Windows, for a relative path that nothing can lie at. */
export function assertUsablePath(relativePath: string): void {
  if (process.platform !== 'win32') return;
  const name = relativePath
    .split(/[/\\]/)
    .find((part) => !['', '.', '..'].includes(part) && !isWindowsName(part));
  if (name) throw new Error(`Windows knows no files of this name: ${name}`);
}
