import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Addresses } from '../../bridge/help-operations.ts';

/** What the build fixes about the application. All of it stands in package.json. */
export interface ApplicationInfo {
  readonly version: string;
  readonly addresses: Addresses;
}

interface Package {
  readonly version?: string;
  readonly about?: Addresses;
}

export function readApplicationInfo(application: string): ApplicationInfo {
  const text = readFileSync(join(application, 'package.json'), 'utf8');
  const { version = '0.0.0', about: addresses = {} }: Package = JSON.parse(text);
  return { version, addresses };
}
