import { Code } from 'lucide-react';
import { type ComponentType, useEffect } from 'react';
import type { Box, Size } from '../../model/geometry/box.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { useTexts } from '../i18n/texts.ts';
import type { DesignState } from '../state/design-state.ts';
import { activeDocumentName, findEditedWidget } from '../state/edited-document.ts';
import { useDesign } from '../state/use-design.ts';
import { stageBox } from './canvas-scene.ts';
import type { CanvasView } from './canvas-view.ts';
import { liveCanvas, useLiveCanvas } from './live-canvas.ts';
import { useCanvasScene } from './use-canvas-scene.ts';
import { useDisplaySize } from './use-display-size.ts';

export interface CodeCardProps {
  readonly widget: WidgetNode;
  readonly screenName: string;
  /** Around the widget, on the stage. */
  readonly anchor: Box;
  readonly view: CanvasView;
  readonly viewport: Size;
  readonly frame: Size;
  readonly onClose: () => void;
}

export interface CodeCardPlaceProps {
  /** Tells the code of a widget. */
  readonly CodeCard: ComponentType<CodeCardProps>;
}

/** Shows the card of the selected widget while it is open. */
export function CodeCardPlace({ CodeCard }: CodeCardPlaceProps) {
  const widgetId = useDesign(widgetWithCode);
  // Each selection begins as the preference says.
  useEffect(() => () => liveCanvas.setState({ isCodeCardOpen: null }), [widgetId]);
  const isOpen = useIsCardOpen();
  return widgetId !== undefined && isOpen && <OpenCard widgetId={widgetId} CodeCard={CodeCard} />;
}

function OpenCard({ widgetId, CodeCard }: CodeCardPlaceProps & { readonly widgetId: string }) {
  const entry = useCanvasScene().byId.get(widgetId);
  // What the canvas draws of a component instance is another widget.
  const widget = useDesign((state) => findEditedWidget(state, widgetId));
  const screenName = useDesign(activeDocumentName);
  const view = useLiveCanvas((live) => live.view);
  const viewport = useLiveCanvas((live) => live.area);
  const isGesture = useLiveCanvas((live) => live.gesture !== null);
  const frame = useDisplaySize();
  if (!entry || !widget || viewport.w === 0) return null;
  return (
    <div hidden={isGesture}>
      <CodeCard
        widget={widget}
        screenName={screenName}
        anchor={stageBox(entry)}
        view={view}
        viewport={viewport}
        frame={frame}
        onClose={() => liveCanvas.setState({ isCodeCardOpen: false })}
      />
    </div>
  );
}

/** Stands beside the name of the selected widget. */
export function CodeCardToggle({ widgetId }: { readonly widgetId: string }) {
  const t = useTexts();
  const hasCode = useDesign((state) => widgetWithCode(state) === widgetId);
  const isOpen = useIsCardOpen();
  if (!hasCode) return null;
  return (
    <button
      type="button"
      title={t('codeNav.card.toggleButton')}
      aria-label={t('codeNav.card.toggleButton')}
      aria-pressed={isOpen}
      // The canvas would take the press for the beginning of a marquee.
      onPointerDown={(press) => press.stopPropagation()}
      onClick={() => liveCanvas.setState({ isCodeCardOpen: !isOpen })}
    >
      <Code size={12} />
    </button>
  );
}

function useIsCardOpen(): boolean {
  const opensItself = useDesign((state) => state.autoShowCodeCard);
  return useLiveCanvas((live) => live.isCodeCardOpen) ?? opensItself;
}

/** The only selected widget. What is inside a component has no code of its own on a screen. */
function widgetWithCode(state: DesignState): string | undefined {
  const { selectedIds, selectedInstanceChild, activeComponentId } = state;
  const [only, ...others] = selectedIds;
  const hasCode = others.length === 0 && !selectedInstanceChild && activeComponentId === null;
  return hasCode ? only : undefined;
}
