/** What the page sends to the host. */
export type PageMessage =
  | {
      readonly kind: 'request';
      readonly id: number;
      readonly name: string;
      readonly args: unknown[];
    }
  | { readonly kind: 'notice'; readonly name: string; readonly args: unknown[] }
  /** Only a page whose scripts still run can answer a ping. */
  | { readonly kind: 'pong'; readonly id: number };

/** What the host sends to the page. */
export type HostMessage =
  | { readonly kind: 'answer'; readonly id: number; readonly answer: unknown }
  | { readonly kind: 'failure'; readonly id: number; readonly message: string }
  | { readonly kind: 'event'; readonly name: string; readonly payload: unknown[] }
  | { readonly kind: 'ping'; readonly id: number };

/** The host closes a page's connection with this code when another page has come. */
export const replacedPageCode = 4000;
