/** One use of an image, a font or a translation by a widget. */
export interface ResourceUsageEntry {
  /** For a component, the id under which it stands among the screens. */
  readonly screenId: string;
  readonly screenName: string;
  /** Empty for the background of a screen. */
  readonly widgetId: string;
  readonly varName: string;
}
