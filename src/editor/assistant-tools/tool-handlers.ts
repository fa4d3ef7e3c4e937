import type { ArgsOf, PageEditName, PageToolName } from '../../assistant/catalogue/catalogue.ts';
import type { DesignState } from '../state/design-state.ts';
import type { Draft } from './draft.ts';

type PageReadName = Exclude<PageToolName, PageEditName>;

/**
 * Looks at the design, or asks for something that takes its time. Gives the answer's data. What
 * covers the page comes after `untilHandsOff`, or it would take the keys of a user who is typing.
 */
export type ReadHandler<Name extends PageReadName> = (
  state: DesignState,
  args: ArgsOf<Name>,
  sender: string,
  untilHandsOff: () => Promise<void>,
) => unknown;

/** Changes the draft, and answers at once. What it throws leaves the design as it was. */
export type EditHandler<Name extends PageEditName> = (draft: Draft, args: ArgsOf<Name>) => object;

/** Tools fail by throwing an `McpToolException`. */
export type PageToolHandlers = {
  readonly [Name in PageReadName]: ReadHandler<Name>;
} & { readonly [Name in PageEditName]: EditHandler<Name> };
