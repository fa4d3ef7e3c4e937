import { type MouseEvent, type PointerEvent, useRef, useState } from 'react';
import { findWidgetDef } from '../../model/widgets/widget-catalogue.ts';
import { ContextMenu, type OpenMenu } from '../controls/context-menu.tsx';
import { isTextEntryElement } from '../controls/text-entry.ts';
import { t, useTexts } from '../i18n/texts.ts';
import { design, designStore } from '../state/design-store.ts';
import { CanvasContent } from './canvas-content.tsx';
import { backgroundMenu, widgetMenu } from './canvas-menus.ts';
import { canvasScene } from './canvas-scene.ts';
import { resizeCursors } from './component-frame.tsx';
import { enterInstance } from './entered-instance.ts';
import { isInnerWidget } from './expanded-tree.ts';
import { followArea } from './follow-area.ts';
import { Marquee } from './gesture-marks.tsx';
import { liveCanvas } from './live-canvas.ts';
import { overlayOf, pressCanvas } from './press-canvas.ts';
import { selectOnCanvas } from './select-on-canvas.ts';
import { stagePoint } from './stage-element.ts';
import { frameHandleUnder } from './start-frame-drag.ts';

/** Where everything begins that the pointer can do on the canvas. */
export function CanvasArea() {
  const [menu, setMenu] = useState<OpenMenu>();
  const name = useTexts()('canvas.title');
  const isInside = useRef(false);
  // A window that closes above a resting pointer doesn't bring it here, and the user may be typing.
  const enter = () => {
    if (!isInside.current) leaveTextField();
    isInside.current = true;
  };
  return (
    <>
      <div
        ref={followArea}
        role="region"
        aria-label={name}
        className="canvas-area"
        onPointerOver={describeHovered}
        onPointerMove={(event) => {
          enter();
          showPointer(event);
        }}
        onPointerLeave={() => {
          isInside.current = false;
          liveCanvas.setState({ pointer: { x: 0, y: 0 } });
        }}
        onPointerDown={(press) => {
          enter();
          pressCanvas(press);
        }}
        onMouseDown={preventScrolling}
        onDoubleClick={({ target }) => enterInstance(overlayOf(target)?.id ?? '')}
        onContextMenu={(event) => {
          event.preventDefault();
          setMenu(menuAt(event));
        }}
      >
        <CanvasContent />
        <Marquee />
      </div>
      {menu && <ContextMenu {...menu} closesOnLeave onClose={() => setMenu(undefined)} />}
    </>
  );
}

/** What was typed becomes part of the design, and keys reach the editor again. */
function leaveTextField(): void {
  const { activeElement } = document;
  if (isTextEntryElement(activeElement)) activeElement.blur();
}

/** Sets the tooltip, which would slow down every edit if a thousand widgets kept theirs ready. */
function describeHovered({ target }: PointerEvent): void {
  const overlay = overlayOf(target);
  if (overlay) overlay.element.title = describeWidget(overlay.id);
}

function describeWidget(id: string): string {
  const state = designStore.getState();
  const widget = canvasScene(state).byId.get(id)?.widget;
  if (!widget) return '';
  const { type, x, y, w, h } = widget;
  const name = findWidgetDef(type, state.kzProject?.lvglVersion)?.displayName ?? type;
  return `${name}\n${t('canvas.position')}: (${x}, ${y})\n${t('canvas.size')}: ${w}×${h}`;
}

function showPointer(event: PointerEvent<HTMLElement>): void {
  liveCanvas.setState({ pointer: stagePoint(event) });
  if (event.buttons !== 0) return;
  const handle = overlayOf(event.target) ? undefined : frameHandleUnder(event);
  event.currentTarget.style.cursor = handle ? resizeCursors[handle] : '';
}

/** The middle button pans, but some systems would scroll with it. */
function preventScrolling(event: MouseEvent): void {
  if (event.button === 1) event.preventDefault();
}

/** Inner widgets of component instances have no menu. */
function menuAt(event: MouseEvent): OpenMenu | undefined {
  const { clientX: x, clientY: y, target } = event;
  // The handles of a small widget cover most of it.
  const id = overlayOf(target)?.id ?? (target as HTMLElement).dataset.resizedWidget;
  if (id === undefined) {
    design.selectWidget(null);
    return { x, y, entries: backgroundMenu(designStore.getState(), stagePoint(event)) };
  }
  if (isInnerWidget(id)) return undefined;
  if (!designStore.getState().selectedIds.includes(id)) selectOnCanvas(id);
  return { x, y, entries: widgetMenu(designStore.getState(), id) };
}
