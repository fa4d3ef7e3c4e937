/** What an item or a target of the page's drag and drop stands for. */
export type DragPayload =
  | PaletteDrag
  | { readonly source: 'widget-tree'; readonly widgetId: string }
  | { readonly source: 'widget-tree-slot'; readonly widgetId: string; readonly slot: number }
  | { readonly source: 'widget-tree-root'; readonly screenId: string };

export interface PaletteDrag {
  readonly source: 'palette';
  readonly type: string;
  /** For an instance of a component. */
  readonly componentId?: string;
}
