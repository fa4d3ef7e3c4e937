import type { HostResult } from './host-result.ts';
import type { Kinds } from './operation.ts';

export interface AboutInfo {
  readonly version: string;
  readonly buildDate?: string;
  readonly shellVersion?: string;
  readonly browserVersion?: string;
  readonly runtimeVersion?: string;
}

export interface HelpOperations {
  getVersion(): Promise<string>;
  getAboutInfo(): Promise<AboutInfo>;
  openHelp(fileName: string): Promise<HostResult>;
  openRepo(): Promise<HostResult>;
  openForum(): Promise<HostResult>;
  openEmail(): Promise<HostResult>;
  getLicenseText(fileName: string): Promise<HostResult<{ content: string }>>;
  getChangelogText(fileName: string): Promise<HostResult<{ content: string }>>;
}

export const helpOperations: Kinds<HelpOperations> = {
  getVersion: 'request',
  getAboutInfo: 'request',
  openHelp: 'request',
  openRepo: 'request',
  openForum: 'request',
  openEmail: 'request',
  getLicenseText: 'request',
  getChangelogText: 'request',
};
