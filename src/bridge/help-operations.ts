/*
 * Declares the requests for version details, help documents, contact points and the licence and
 * changelog texts, and builds the manual's file name. Texts come back as content in the answer,
 * while the open requests report only success or failure.
 */
import type { UiLanguage } from './app-operations.ts';
import type { HostResult } from './host-result.ts';
import type { Kinds } from './operation.ts';

export interface AboutInfo {
  readonly version: string;
  readonly buildDate?: string;
  readonly shellVersion?: string;
  readonly browserVersion?: string;
  readonly runtimeVersion?: string;
  /**
   * Absent as a whole or in part, so check each address before offering it.
   */
  readonly addresses?: Addresses;
}

/** Where the maker is found, as far as the build names it. */
export interface Addresses {
  readonly repository?: string;
  readonly forum?: string;
  readonly supportMail?: string;
}

/** Documents exist once for each language of the window. Their names end in this. */
export const documentLanguages = {
  'zh-CN': 'cn',
  'en-US': 'en',
} as const satisfies Record<UiLanguage, string>;

/**
 * 'en-US' gives a name that ends in `_en.pdf`. The `satisfies` above makes a new `UiLanguage` fail
 * to compile until it has an ending, so this never yields "undefined" for a typed language.
 */
export const manualFile = (language: UiLanguage): string =>
  `Tarnwick_User_Manual_${documentLanguages[language]}.pdf`;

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
