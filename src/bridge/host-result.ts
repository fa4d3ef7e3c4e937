/** The answer of most requests. The error is English, for logs; the page shows texts of its own. */
export type HostResult<Data extends object = object> =
  ({ readonly success: true } & Data) | HostFailure;

export interface HostFailure {
  readonly success: false;
  /** 'canceled' when the user closed a dialog. */
  readonly error: string;
}

export const canceled: HostFailure = { success: false, error: 'canceled' };
