/** Whether a program ended by a Windows exception, such as an access violation. */
export const isCrashExitCode = (code: number | undefined): code is number =>
  code !== undefined && code >>> 0 >= 0xc0000000;

export const formatExitCode = (code: number): string =>
  `0x${(code >>> 0).toString(16).toUpperCase().padStart(8, '0')}`;

/**
 * Wine hands on the lowest byte only, and 1 for a stack overflow. The simulator itself ends with 3
 * at most, and with 1 where there is no display for its window.
 */
export function exitCodeUnderWine(code: number | undefined): number | undefined {
  if (code === 1 && process.env.DISPLAY) return stackOverflow;
  return exceptionCodes.find((exception) => (exception & 0xff) === code) ?? code;
}

const accessViolation = 0xc0000005;
const illegalInstruction = 0xc000001d;
const divisionByZero = 0xc0000094;
const stackOverflow = 0xc00000fd;
const exceptionCodes = [accessViolation, illegalInstruction, divisionByZero, stackOverflow];
