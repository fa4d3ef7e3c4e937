import { homedir } from 'node:os';

export type Environment = Readonly<Record<string, string | undefined>>;

/** What decides where a user's folders lie, besides the environment. */
export interface Machine {
  readonly platform: NodeJS.Platform;
  readonly home: string;
}

export const thisMachine = (): Machine => ({ platform: process.platform, home: homedir() });
