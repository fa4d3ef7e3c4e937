/** Two triggers of a component instance look the same to the event hook. */
export class AppNotifyConflictError extends Error {
  override readonly name = 'AppNotifyConflictError';

  constructor(
    readonly instanceVarName: string,
    readonly eventCode: string,
    readonly triggerNames: readonly [string, string],
  ) {
    super(
      `Component instance "${instanceVarName}": triggers "${triggerNames[0]}" and ` +
        `"${triggerNames[1]}" use the same inner widget and the same event (${eventCode}); ` +
        'the notification cannot tell them apart',
    );
  }
}
