/** Ends a subscription. Calling it again changes nothing. */
export type Unsubscribe = () => void;

/**
 * request: the host answers. notice: nobody answers.
 * subscription: a listener for one kind of host event, which bears the operation's name.
 */
type KindOf<Op> = Op extends (...args: never[]) => infer Answer
  ? Answer extends Promise<unknown>
    ? 'request'
    : Answer extends Unsubscribe
      ? 'subscription'
      : 'notice'
  : never;

/** The kind of every operation of a service. The bridge is built from these tables. */
export type Kinds<Operations> = {
  readonly [Name in keyof Operations]: KindOf<Operations[Name]>;
};

/** What the host has to bring for a service; a forgotten handler doesn't compile. */
export type Handlers<Operations> = {
  [
    Name in keyof Operations as KindOf<Operations[Name]> extends 'subscription' ? never : Name
  ]: Operations[Name] extends (...args: infer Args) => infer Answer
    ? (...args: Args) => Awaited<Answer> | Promise<Awaited<Answer>>
    : never;
};

/** The events of a service, by the name of their subscription, with what they carry. */
export type EventsOf<Operations> = {
  [
    Name in keyof Operations as KindOf<Operations[Name]> extends 'subscription' ? Name : never
  ]: Operations[Name] extends (listener: (...payload: infer Payload) => void) => Unsubscribe
    ? Payload
    : never;
};

export type AnyOperations = Readonly<Record<string, (...args: never[]) => unknown>>;
